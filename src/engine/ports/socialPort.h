// The port to a social network.
#pragma once

#include "base/json.h"

#include <functional>

struct SocialRequest {
    std::string path; ///< within the network's graph interface
    std::string_view method = "GET";
    Value::Record params{};
    std::string accessToken{}; ///< a secret: no port may log or print it
};

class SocialPort {
public:
    /// The response is nothing when the network reports an error, or the player cancels.
    using Answer = std::function<void(Value response)>;

    virtual ~SocialPort() = default;
    /// The response is the access token.
    virtual void login(const std::vector<std::string>& /*permissions*/, Answer) {}
    virtual void request(const SocialRequest&, Answer) {}
    /// The response is the text that the dialog ends with.
    virtual void showDialog(std::string_view /*name*/, const Value& /*params*/, Answer) {}
    /// Loads a user's picture into a file of the temporary folder. The response is the path of that file.
    virtual void loadPicture(const std::string& /*userId*/, const std::string& /*fileName*/, Answer) {}
};
