// The signal centre of the ad library. Placements and networks announce what happens to ads, and anybody may listen.
// The library's signals stand in adConstants.h.
#pragma once

#include "base/json.h"

#include <functional>
#include <map>
#include <memory>

class QVNotification;

/// A name, a number that stands for its text, or a path of these. A path reaches the listeners of each of its steps.
struct SignalPath {
    SignalPath(std::convertible_to<Key> auto const& name) : names{Key(name).text} {}
    SignalPath(std::initializer_list<Key> path);
    std::vector<std::string> names;
};

/// A function that can be recognized again: its copies are equal.
class SignalFunction {
public:
    struct Call {
        void* observer; ///< null for a listener without one
        QVNotification& centre;
        const Value& arguments;
    };
    explicit SignalFunction(std::function<void(const Call&)> function)
        : function(std::make_shared<std::function<void(const Call&)>>(std::move(function))) {}

    void operator()(const Call& call) const { (*function)(call); }
    const void* identity() const { return function.get(); }
    bool operator==(const SignalFunction&) const = default;

private:
    std::shared_ptr<std::function<void(const Call&)>> function;
};

class QVNotification {
public:
    using Observer = std::shared_ptr<void>;
    using Definition = std::vector<std::pair<SignalPath, SignalFunction>>;

    explicit QVNotification(bool logsWarnings) : logsWarnings(logsWarnings) {}

    /// A listener with an observer ends with that observer, and what it throws is ignored. What any other listener
    /// throws reaches the caller of `notify`.
    void registerListener(const SignalPath& signal, const SignalFunction& function, const Observer& observer = {});
    void registerListeners(const Definition& definition, const Observer& observer = {});

    /// The signal's last listener moves into the gap.
    void deregister(const SignalPath& signal, const SignalFunction& function, const Observer& observer = {});
    void deregisterListeners(const Definition& definition, const Observer& observer = {});
    /// Removes the signal with all its sub-signals.
    void deregisterAll(const Key& signal);
    /// The deprecated form of `deregisterAll`.
    void deregister(const Key& signal);

    /// Calls the listeners from the last to the first, and returns how many it called.
    int notify(const SignalPath& signal, const Value& arguments = {});
    /// Returns a function that notifies the signal with its own arguments.
    std::function<void(const Value&)> signal(SignalPath path);

private:
    struct Listener {
        SignalFunction function;
        std::optional<std::weak_ptr<void>> observer;
        bool isDead() const { return observer && observer->expired(); }
    };
    // Nodes and listeners are shared, because a listener may remove them while `notify` still uses them.
    struct Node {
        std::vector<std::shared_ptr<const Listener>> listeners;
        std::map<std::string, std::shared_ptr<Node>> children;
        void removeAt(std::size_t place);
    };
    using Steps = std::vector<std::string>::const_iterator;

    static void removeMatches(Node& node, Steps step, Steps end, const std::function<bool(const Listener&)>& matches);
    int notifyNode(Node& node, const SignalPath& signal, std::size_t step, const Value& arguments);
    void warnOfOrder(const std::string& fault, const SignalPath& signal, std::size_t step) const;

    const bool logsWarnings;
    const std::shared_ptr<Node> root = std::make_shared<Node>();
};
