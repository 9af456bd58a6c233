// The facts about the device that placements and networks read.
#pragma once

#include "ports/devicePort.h"

struct QVDevices {
    explicit QVDevices(const DeviceFacts& facts);

    std::string name; ///< of the platform, in small letters
    bool android, ios, tvOS, win, mac, winphone;
    bool iPad, kindle, tablet, simulator;
};
