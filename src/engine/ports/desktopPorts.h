// The ports that a desktop has: the device, the web, and analytics that go no further than the log.
#pragma once

class Engine;

void useDesktopPorts(Engine& engine);
