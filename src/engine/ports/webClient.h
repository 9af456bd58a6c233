// The real web port. It fetches over https only, beside the game.
#pragma once

#include "ports/webPort.h"

#include <memory>

class Inbox;

struct WebClientSetup {
    double patience = 30'000;      ///< ms until a request has failed
    std::string certificateFile{}; ///< trusted in place of the system's certificates
};

/// A body of more than a megabyte is cut off and answered as an error.
std::unique_ptr<WebPort> newWebClient(Inbox& inbox, WebClientSetup setup = {});
