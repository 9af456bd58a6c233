// The game's bridge to the ad library.
#pragma once

class AdsNetwork {};
