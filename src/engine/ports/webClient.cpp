/*
 * Fetches pages and tests connections with libcurl. `get` and `checkInternet` hand their work to
 * `beside`, which starts a thread; there `perform` drives the transfer, and the result goes to the
 * inbox instead of straight to the caller. The inbox therefore has to accept entries from other
 * threads and outlive the client. `canConnect` runs on the thread that calls it, and blocks it.
 */
#include "ports/webClient.h"

#include "base/inbox.h"

#include <atomic>
#include <curl/curl.h>
#include <future>
#include <list>

namespace {

constexpr std::size_t longestBody = 1 << 20; // bytes
constexpr long mostRedirects = 10;
constexpr int longestNap = 10; // ms that a request sleeps before it looks whether the game is ending

using Request = std::unique_ptr<CURL, decltype(&curl_easy_cleanup)>;

Request newRequest(const std::string& url, double ms) {
    Request request(curl_easy_init(), curl_easy_cleanup);
    curl_easy_setopt(request.get(), CURLOPT_URL, url.c_str());
    // Fractions are cut off, and libcurl takes 0 as no limit, so `ms` must be at least 1.
    curl_easy_setopt(request.get(), CURLOPT_TIMEOUT_MS, long(ms));
    // Keeps libcurl from using signals for timeouts, which does not work with several threads.
    curl_easy_setopt(request.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(request.get(), CURLOPT_QUICK_EXIT, 1L); // A request that gives up leaves a slow look-up behind.
    return request;
}

/// Taking fewer bytes than were offered fails the request.
std::size_t append(char* bytes, std::size_t, std::size_t count, void* destination) {
    std::string& body = *static_cast<std::string*>(destination);
    // The body never exceeds the limit, so the subtraction cannot wrap. With 1,048,570 bytes held
    // and 100 offered, 6 are taken.
    const std::size_t taken = std::min(count, longestBody - body.size());
    body.append(bytes, taken);
    return taken;
}

/// Each request has a thread of its own, which gives up when the game ends.
class WebClient final : public WebPort {
public:
    WebClient(Inbox& inbox, WebClientSetup setup) : inbox(inbox), setup(std::move(setup)) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
    }
    // Runs before the members are destroyed, so the threads see the flag while `threads` waits for
    // them.
    ~WebClient() override { isEnding = true; }

    void get(const std::string& url, Answer answer) override {
        beside([=, this] {
            std::string body;
            const Request request = newRequest(url, setup.patience);
            curl_easy_setopt(request.get(), CURLOPT_PROTOCOLS_STR, "https");
            curl_easy_setopt(request.get(), CURLOPT_FOLLOWLOCATION, 1L);
            curl_easy_setopt(request.get(), CURLOPT_MAXREDIRS, mostRedirects);
            // Makes a status of 400 or above a failure; otherwise the error page would pass for a
            // good body.
            curl_easy_setopt(request.get(), CURLOPT_FAILONERROR, 1L);
            curl_easy_setopt(request.get(), CURLOPT_WRITEFUNCTION, append);
            curl_easy_setopt(request.get(), CURLOPT_WRITEDATA, &body);
            if (!setup.certificateFile.empty()) {
                curl_easy_setopt(request.get(), CURLOPT_CAINFO, setup.certificateFile.c_str());
            }
            // A statement of its own, since the request must be over before the body is moved
            // from.
            const bool isError = !perform(request);
            inbox.add(std::bind(answer, isError, std::move(body)));
        });
    }

    bool canConnect(const std::string& host, int port, double ms) override {
        const Request request = newRequest("http://" + host + ":" + std::to_string(port), ms);
        // Stops once the connection stands, without sending a request. The empty proxy below
        // overrules one set in the environment, which would be tested in place of the host.
        curl_easy_setopt(request.get(), CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(request.get(), CURLOPT_PROXY, "");
        return perform(request);
    }

    void checkInternet(const std::string& host, int port, double ms, Reachability answer) override {
        beside([=, this] { inbox.add(std::bind(answer, canConnect(host, port, ms))); });
    }

private:
    /// Returns whether the request succeeded. `curl_easy_perform` would notice the game's end only once a second.
    bool perform(const Request& request) const {
        const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> runner(curl_multi_init(), curl_multi_cleanup);
        curl_multi_add_handle(runner.get(), request.get());
        int running = 0, unread = 0;
        while (curl_multi_perform(runner.get(), &running) == CURLM_OK && running > 0 && !isEnding) {
            curl_multi_poll(runner.get(), nullptr, 0, longestNap, nullptr);
        }
        const CURLMsg* end = curl_multi_info_read(runner.get(), &unread);
        // Read before the handle is removed, which invalidates the message. If the loop ended
        // early there is no message, and that counts as failure.
        const bool hasSucceeded = end && end->data.result == CURLE_OK;
        curl_multi_remove_handle(runner.get(), request.get());
        return hasSucceeded;
    }

    void beside(std::function<void()> work) {
        // Drops finished threads so that the list does not grow with every request.
        threads.remove_if(
            [](const auto& thread) { return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        // The future has to be kept: its destructor waits for the thread, so discarding it would
        // block the caller until the request is over.
        threads.push_back(std::async(std::launch::async, std::move(work)));
    }

    Inbox& inbox;
    const WebClientSetup setup;
    std::atomic<bool> isEnding = false;
    // Must stay the last member. It is destroyed first and waits for the threads, which still use
    // the members above.
    std::list<std::future<void>> threads;
};

} // namespace

std::unique_ptr<WebPort> newWebClient(Inbox& inbox, WebClientSetup setup) {
    return std::make_unique<WebClient>(inbox, std::move(setup));
}
