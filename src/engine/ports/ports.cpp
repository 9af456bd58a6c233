/*
 * Starts each port as an absent object, so no pointer in `Ports` is null before the start-up
 * replaces it.
 */
#include "ports/ports.h"

#include "ports/adsPort.h"
#include "ports/analyticsPort.h"
#include "ports/cloudPort.h"
#include "ports/gameServicePort.h"
#include "ports/notificationsPort.h"
#include "ports/socialPort.h"
#include "ports/storePort.h"
#include "ports/webPort.h"

Ports::Ports()
    : store(std::make_unique<StorePort>()),
      ads(std::make_unique<AdsPort>()),
      notifications(std::make_unique<NotificationsPort>()),
      analytics(std::make_unique<AnalyticsPort>()),
      gameService(std::make_unique<GameServicePort>()),
      social(std::make_unique<SocialPort>()),
      cloud(std::make_unique<CloudPort>()),
      device(std::make_unique<DevicePort>()),
      web(std::make_unique<WebPort>()) {}

// Stands here because `unique_ptr` can delete only complete types, and the header merely declares
// most of the ports.
Ports::~Ports() = default;
