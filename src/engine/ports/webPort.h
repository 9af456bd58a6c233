// The port to the web.
#pragma once

#include <functional>
#include <string>

class WebPort {
public:
    using Answer = std::function<void(bool isError, std::string body)>;
    using Reachability = std::function<void(bool isReachable)>;

    virtual ~WebPort() = default;
    /// One answer within 30 s.
    virtual void get(const std::string& /*url*/, Answer) {}
    /// Blocks for at most so many ms.
    virtual bool canConnect(const std::string& /*host*/, int /*port*/, double /*ms*/) { return false; }
    /// The same beside the game.
    virtual void checkInternet(const std::string& /*host*/, int /*port*/, double /*ms*/, Reachability /*answer*/) {}
    /// Reports the present status of the network and every change of it, where the system tells them.
    virtual void watchNetwork(const std::string& /*host*/, Reachability /*listener*/) {}
};
