// The port to the platform's game service, which keeps and shows achievements.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct Achievement {
    std::string id;
    bool isCompleted = false;
    static void fields(auto& self, auto&& each) { each("id", self.id), each("isCompleted", self.isCompleted); }
};

class GameServicePort {
public:
    virtual ~GameServicePort() = default;
    virtual void init(std::function<void(bool isSignedIn)> /*listener*/) {}
    virtual void unlock(const std::string& /*id*/, bool /*showBanner*/) {}
    virtual void loadAchievements(std::function<void(std::vector<Achievement>)> /*answer*/) {}
    virtual void show() {}
};
