// The port to the web.
#pragma once

#include <functional>
#include <string>

class WebPort {
public:
    using Answer = std::function<void(bool isError, std::string body)>;

    virtual ~WebPort() = default;
    /// One answer within 30 s.
    virtual void get(const std::string& /*url*/, Answer) {}
    /// Blocks for at most so many ms.
    virtual bool canConnect(const std::string& /*host*/, int /*port*/, double /*ms*/) { return false; }
    /// The same beside the game. The flag is false until it has found out.
    virtual void checkInternet(const std::string& /*host*/, int /*port*/, double /*ms*/) {}
    bool isReachable = false;
};
