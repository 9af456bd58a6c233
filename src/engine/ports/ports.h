// The ways out of the game. Each port has a header of its own, which its callers include.
//
// The class in that header is the absent port: it says that it is inactive, and ignores calls. The start-up puts
// real or scripted ports in their places. No answer comes inside the call that asked for it.
#pragma once

#include "ports/devicePort.h"

#include <memory>

class AdsPort;
class AnalyticsPort;
class CloudPort;
class GameServicePort;
class NotificationsPort;
class SocialPort;
class StorePort;
class WebPort;

struct Ports {
    Ports(); ///< all absent
    ~Ports();

    std::unique_ptr<StorePort> store;
    std::unique_ptr<AdsPort> ads;
    std::unique_ptr<NotificationsPort> notifications;
    std::unique_ptr<AnalyticsPort> analytics;
    std::unique_ptr<GameServicePort> gameService;
    std::unique_ptr<SocialPort> social;
    std::unique_ptr<CloudPort> cloud;
    std::unique_ptr<DevicePort> device;
    std::unique_ptr<WebPort> web;
};
