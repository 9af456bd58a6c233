/*
 * Plays the platform's ports from one script of answers. Many calls are told on the bus through
 * `tell`. Answers come back through `later`, which queues them in the inbox, or through timers on
 * the engine's timeline, rather than by calling the listener directly. `useScriptedPorts` puts
 * these ports into the engine. The store's transactions live in an account that can outlast the
 * game, while other state, such as cloud records, goes with its port.
 */
#include "ports/scriptedPorts.h"

#include "engine/engine.h"
#include "ports/analyticsPort.h"
#include "ports/cloudPort.h"
#include "ports/gameServicePort.h"
#include "ports/notificationScheduler.h"
#include "ports/scriptedAds.h"
#include "ports/socialPort.h"
#include "ports/storePort.h"
#include "ports/webPort.h"

namespace {

// Derives from the port's own class, so a method that is not overridden keeps the behaviour of the
// absent port.
template <class Port> class Scripted : public Port {
public:
    Scripted(Engine& engine, Value answers) : engine(engine), answers(std::move(answers)) {}

protected:
    void tell(std::string_view call, Value value = {}) const { engine.bus.send(PortCall{call, std::move(value)}); }
    // `std::bind` copies the arguments, so an answer holds what was true at the time of the call,
    // whatever changes before it is delivered. An empty listener is dropped here, since calling an
    // empty `std::function` throws.
    void later(auto listener, auto... arguments) const {
        if (listener) engine.inbox.add(std::bind(listener, arguments...));
    }

    Engine& engine;
    const Value answers;
};

class Store final : public Scripted<StorePort> {
public:
    Store(Engine& engine, const Value& answers, std::shared_ptr<StoreAccount> known)
        : Scripted(engine, answers), account(known ? std::move(known) : std::make_shared<StoreAccount>()) {
        // These join what the account already holds, and `init` reports both.
        for (const Value& transaction : answers["unfinished"].list())
            account->unfinished.push_back(transaction.as<Transaction>());
    }

    void init(std::function<void(const Transaction&)> newListener) override {
        listener = std::move(newListener);
        for (const Transaction& transaction : account->unfinished) later(listener, transaction);
    }
    // The store becomes active once `init` has been given a listener that can be called.
    bool isActive() const override { return bool(listener); }
    bool canLoadProducts() const override { return isActive(); }
    bool canMakePurchases() const override { return isActive(); }

    void loadProducts(std::vector<std::string> ids, Products answer) override {
        tell("loadProducts", valueOf(ids));
        std::vector<Product> found;
        for (const Product& product : answers["products"].as<std::vector<Product>>()) {
            // Erasing each product found leaves in `ids` the unknown ones. Asked for a and b by a
            // script that has a and c, it finds a and leaves b. The products keep the script's
            // order, not that of the request.
            if (std::erase(ids, product.productIdentifier)) found.push_back(product);
        }
        later(answer, found, ids);
    }
    void purchase(const std::string& id) override {
        tell("purchase", id);
        const auto state = named<TransactionState>(answers["purchase"].as<std::string>("purchased"));
        // A word that names no state, such as "none", ends here: nothing is opened and no answer
        // follows.
        if (!state) return;
        // Opened before the delay starts, so the account already holds the transaction if the game
        // ends while the answer is pending. This goes for every state, failed and cancelled
        // included, until `finish` or `consume` removes it.
        const Transaction transaction = open(id, *state);
        const auto delay = answers["purchaseDelay"].as<double>();
        if (delay > 0) timers.newTimer(delay, [this, transaction] { later(listener, transaction); });
        else later(listener, transaction);
    }
    // Takes the transaction off the account, then reports a copy of it as consumed under the same
    // id.
    void consume(const Transaction& transaction) override {
        tell("consume", transaction.productIdentifier);
        forget(transaction);
        Transaction consumed = transaction;
        consumed.state = TransactionState::consumed;
        later(listener, consumed);
    }
    // Unlike `consume`, this sends nothing to the listener.
    void finish(const Transaction& transaction) override {
        tell("finish", transaction.productIdentifier);
        forget(transaction);
    }
    void restore() override {
        tell("restore");
        // Each restored product becomes a new transaction with a new id, and is unfinished until
        // the game finishes it.
        for (const auto& id : answers["owned"].as<std::vector<std::string>>())
            later(listener, open(id, TransactionState::restored));
    }

private:
    // The count is kept in the account, so ids go on from one game to the next: after three
    // transactions the next is "scripted-4", even in a new store.
    Transaction open(const std::string& product, TransactionState state) {
        return account->unfinished.emplace_back(
            Transaction{product, state, "scripted-" + std::to_string(++account->transactions)});
    }
    // Only the id is compared, so a transaction is found even if its state has changed in the
    // caller's copy.
    void forget(const Transaction& transaction) {
        std::erase_if(account->unfinished, [&](const Transaction& kept) { return kept.id == transaction.id; });
    }

    const std::shared_ptr<StoreAccount> account;
    std::function<void(const Transaction&)> listener;
    Timers timers{engine.timeline};
};

// The scheduler does the real work of timing and cancelling. This class adds the telling, and
// plays the pushes of the script.
class Notifications final : public Scripted<NotificationsPort> {
public:
    using Scripted::Scripted;

    std::string schedule(double seconds, const NotificationOptions& options) override {
        // Scheduled before it is told, because the record on the bus includes the new id.
        const std::string id = scheduler.schedule(seconds, options);
        tell("schedule", Value::Record{{"id", id},
                                       {"seconds", seconds},
                                       {"alert", options.alert},
                                       {"sound", options.sound},
                                       {"custom", options.custom}});
        return id;
    }
    void cancel(const std::string& id) override {
        tell("cancel", id);
        scheduler.cancel(id);
    }
    void initPush(const std::string& applicationId, const std::string& senderNumber,
                  std::function<void(std::string, Value)> handler) override {
        tell("initPush", Value::Record{{"applicationId", applicationId}, {"senderNumber", senderNumber}});
        for (const Value& push : answers["push"].list()) {
            // The capture copies the handler and the push itself, so neither depends on the
            // caller's variables when the timer fires. The times count from this call.
            timers.newTimer(push["after"].as<double>(),
                            [=] { handler(push["message"].as<std::string>(), push["data"]); });
        }
    }

private:
    NotificationScheduler scheduler{engine};
    Timers timers{engine.timeline};
};

class Analytics final : public Scripted<AnalyticsPort> {
public:
    using Scripted::Scripted;

    void init(const std::string&, const AnalyticsOptions& options) override {
        // Without a listener there is nobody to report the phase to, so no timer is started.
        if (!options.listener) return;
        const Value& readiness = answers["analytics"];
        timers.newTimer(readiness["after"].as<double>(),
                        std::bind(options.listener, readiness["phase"].as<std::string>("init")));
    }
    void logEvent(std::string_view name, const Params& params) override {
        // The event's name becomes the key: "start" with a level of 1 is told as {"start":
        // {"level": 1}}.
        tell("logEvent", Value::Record{{std::string(name), Value::Record(params.begin(), params.end())}});
    }

private:
    Timers timers{engine.timeline};
};

class GameService final : public Scripted<GameServicePort> {
public:
    using Scripted::Scripted;

    // Compares with true, so a script that does not mention `signedIn` answers false.
    void init(std::function<void(bool)> listener) override { later(listener, answers["signedIn"] == true); }
    void unlock(const std::string& id, bool showBanner) override {
        tell("unlock", Value::Record{{"id", id}, {"showBanner", showBanner}});
        // An id is listed once, however often it is unlocked.
        if (!std::ranges::count(unlocked, id, &Achievement::id)) unlocked.push_back({id, true});
    }
    void loadAchievements(std::function<void(std::vector<Achievement>)> answer) override { later(answer, unlocked); }
    void show() override { tell("show"); }

private:
    // Can read `answers` here because the base class is constructed before this member.
    std::vector<Achievement> unlocked = answers["achievements"].as<std::vector<Achievement>>();
};

class Social final : public Scripted<SocialPort> {
public:
    using Scripted::Scripted;

    void login(const std::vector<std::string>& permissions, Answer answer) override {
        tell("login", valueOf(permissions));
        later(answer, answers["social"]["login"]);
    }
    void request(const SocialRequest& request, Answer answer) override {
        // The access token is left out on purpose, since what is told here goes to the bus, and
        // the token may not be printed.
        tell("request", Value::Record{{"path", request.path}, {"method", request.method}, {"params", request.params}});
        later(answer, answers["social"][request.path]);
    }
    void showDialog(std::string_view name, const Value& params, Answer answer) override {
        tell("showDialog", Value::Record{{std::string(name), params}});
        later(answer, answers["social"][name]);
    }
    void loadPicture(const std::string&, const std::string& fileName, Answer answer) override {
        tell("loadPicture", fileName);
        // Only the path is made up; no file is written.
        later(answer, Value("temporary/" + fileName));
    }
};

class Cloud final : public Scripted<CloudPort> {
public:
    using Scripted::Scripted;

    void accountStatus(std::function<void(std::string)> answer) override {
        later(answer, answers["cloudAccount"].as<std::string>("noAccount"));
    }
    void save(const CloudRecord& record) override {
        tell("saveRecord", valueOf(record));
        // A later save under the same name replaces the earlier record.
        records[record.recordName] = record;
    }
    void fetch(const std::string& recordName, std::function<void(std::optional<CloudRecord>)> answer) override {
        tell("fetchRecord", recordName);
        // Looking up an unknown name creates an empty entry, so the answer is an empty optional
        // rather than a failure.
        later(answer, records[recordName]);
    }

private:
    std::map<std::string, std::optional<CloudRecord>> records;
};

class Device final : public Scripted<DevicePort> {
public:
    using Scripted::Scripted;

    void hideStatusBar() override { tell("hideStatusBar"); }
    void setImmersive() override { tell("setImmersive"); }
    void openUrl(const std::string& address) override { tell("openUrl", address); }
    void openRatingPage(const std::vector<std::string>& stores) override { tell("openRatingPage", valueOf(stores)); }
};

class Web final : public Scripted<WebPort> {
public:
    using Scripted::Scripted;

    void get(const std::string& url, Answer answer) override {
        tell("get", url);
        // The first argument is the error flag: an address that the script lacks is answered as an
        // error.
        later(answer, !answers["web"][url], answers["web"][url].as<std::string>());
    }
    bool canConnect(const std::string&, int, double) override { return answers["online"] == true; }
    void checkInternet(const std::string& host, int port, double ms, Reachability answer) override {
        later(answer, canConnect(host, port, ms));
    }
    // The status turns over with each entry. Online at first and with changes at 100 and 250, the
    // listener hears true, then false at 100 ms and true at 250 ms after this call. The times must
    // rise, because each status is bound by its place in the list.
    void watchNetwork(const std::string&, Reachability listener) override {
        bool isOnline = answers["online"] == true;
        later(listener, isOnline);
        for (const double time : answers["networkChanges"].as<std::vector<double>>()) {
            isOnline = !isOnline;
            timers.newTimer(time, std::bind(listener, isOnline));
        }
    }

private:
    Timers timers{engine.timeline};
};

} // namespace

void useScriptedPorts(Engine& engine, const Value& answers, std::shared_ptr<StoreAccount> account) {
    Ports& ports = engine.ports;
    // Copied before the device is replaced below, since that destroys the object that holds the
    // facts. The other ports are destroyed in the same way, so pointers to them must not be kept
    // across this call.
    const DeviceFacts facts = ports.device->facts;
    ports.store = std::make_unique<Store>(engine, answers, std::move(account));
    ports.ads = newScriptedAds(engine, answers["ads"]);
    ports.notifications = std::make_unique<Notifications>(engine, answers);
    ports.analytics = std::make_unique<Analytics>(engine, answers);
    ports.gameService = std::make_unique<GameService>(engine, answers);
    ports.social = std::make_unique<Social>(engine, answers);
    ports.cloud = std::make_unique<Cloud>(engine, answers);
    ports.device = std::make_unique<Device>(engine, answers);
    ports.web = std::make_unique<Web>(engine, answers);
    ports.device->facts = facts;
    // The game asks for the network only where the settings name a host.
    if (answers["online"]) engine.settings.make("reachabilityHost") = "the script's";
}
