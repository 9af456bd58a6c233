/*
 * Delivers signals through a tree whose levels are the parts of a signal's path. Registering
 * creates the nodes along the path, and notifying calls the listeners of each node passed on the
 * way down, so a listener on a short path also hears the longer ones below it. Listeners may
 * register and deregister while they are being called, which is why nodes and listeners are held
 * by shared pointers and lists are walked from the back.
 */
#include "ads/qvNotification.h"

#include "ads/protectedCall.h"
#include "base/log.h"

SignalPath::SignalPath(std::initializer_list<Key> path) {
    for (const Key& name : path) names.push_back(name.text);
}

// Fills the gap with the last listener, which changes the order. Walking backwards copes with
// that: removing B from A, B, C, D gives A, D, C, and D has already been visited.
void QVNotification::Node::removeAt(std::size_t place) {
    std::swap(listeners[place], listeners.back());
    listeners.pop_back();
}

void QVNotification::registerListener(const SignalPath& signal, const SignalFunction& function,
                                      const Observer& observer) {
    Node* node = root.get();
    for (const std::string& name : signal.names) {
        std::shared_ptr<Node>& child = node->children[name];
        if (!child) child = std::make_shared<Node>();
        node = child.get();
    }
    Listener listener{function, {}};
    // Left unset for a listener without an observer, so that it is not mistaken for one whose
    // observer has gone.
    if (observer) listener.observer = observer;
    node->listeners.push_back(std::make_shared<const Listener>(listener));
}

void QVNotification::registerListeners(const Definition& definition, const Observer& observer) {
    for (const auto& [signal, function] : definition) registerListener(signal, function, observer);
}

void QVNotification::deregister(const SignalPath& signal, const SignalFunction& function, const Observer& observer) {
    removeMatches(*root, signal.names.begin(), signal.names.end(), [&](const Listener& listener) {
        // Dead listeners on the node are cleared along the way, whatever function they had.
        if (listener.isDead()) return true;
        // A listener registered without an observer matches on the function alone, whichever
        // observer is passed. One with an observer needs the same observer.
        return listener.function == function && (!listener.observer || listener.observer->lock() == observer);
    });
}

void QVNotification::deregisterListeners(const Definition& definition, const Observer& observer) {
    for (const auto& [signal, function] : definition) deregister(signal, function, observer);
}

// Erases the whole branch, including the listeners of longer paths that begin with this name.
void QVNotification::deregisterAll(const Key& signal) { root->children.erase(signal.text); }

void QVNotification::deregister(const Key& signal) {
    if (logsWarnings) {
        logLine("QVNotification :: Warning :: registration or deregistration parameters without a callable method");
        logLine("QVNotification :: Warning :: You are deregistering all listeners of signal " + signal.text +
                " via a call to :deregister(" + signal.text + "). This is deprecated. Use :deregisterAll(" +
                signal.text + ") instead.");
    }
    deregisterAll(signal);
}

/// Also removes the nodes that this leaves empty.
void QVNotification::removeMatches(Node& node, Steps step, Steps end,
                                   const std::function<bool(const Listener&)>& matches) {
    // Goes down to the end of the path, removes there, and prunes empty nodes on the way back up.
    // A path that is not in the tree changes nothing.
    if (step == end) {
        for (std::size_t place = node.listeners.size(); place-- > 0;) {
            if (matches(*node.listeners[place])) node.removeAt(place);
        }
    } else if (const auto child = node.children.find(*step); child != node.children.end()) {
        removeMatches(*child->second, step + 1, end, matches);
        if (child->second->listeners.empty() && child->second->children.empty()) node.children.erase(child);
    }
}

int QVNotification::notify(const SignalPath& signal, const Value& arguments) {
    int called = 0;
    // Held by a shared pointer because a listener may remove the very node whose list is being
    // walked.
    std::shared_ptr<Node> node = root;
    for (std::size_t step = 0; step < signal.names.size(); ++step) {
        const auto child = node->children.find(signal.names[step]);
        if (child == node->children.end()) break;
        // The copy is made before the old node is let go, since child points into that node and
        // this may be its last owner.
        node = std::shared_ptr(child->second);
        called += notifyNode(*node, signal, step, arguments);
    }
    return called;
}

int QVNotification::notifyNode(Node& node, const SignalPath& signal, std::size_t step, const Value& arguments) {
    // Counts the listeners called and stops repeats. Holding them also keeps a listener removed
    // during the walk in memory, so its address cannot turn up again as the identity of a new one.
    std::map<const void*, std::shared_ptr<const Listener>> called;
    for (std::size_t place = node.listeners.size(); place-- > 0;) {
        // A called listener may have removed others. If four shrink to one during the call at
        // place 3, place 2 no longer exists and the walk goes on until it reaches place 0.
        if (place >= node.listeners.size()) {
            warnOfOrder("that does not exist", signal, step);
            continue;
        }
        const auto listener = node.listeners[place];
        // A function without an observer is one listener, however often it was registered.
        const void* identity = listener->observer ? listener.get() : listener->function.identity();
        if (listener->isDead()) {
            node.removeAt(place);
        } else if (!called.emplace(identity, listener).second) {
            warnOfOrder("twice in the same loop", signal, step);
        } else if (listener->observer) {
            // The temporary pointer from lock lives until the call has returned, so the observer
            // cannot be destroyed while its listener runs.
            protectedCall([&] { listener->function({listener->observer->lock().get(), *this, arguments}); });
        } else {
            listener->function({nullptr, *this, arguments});
        }
    }
    return int(called.size());
}

void QVNotification::warnOfOrder(const std::string& fault, const SignalPath& signal, std::size_t step) const {
    if (!logsWarnings) return;
    logLine("QVNotification :: Warning :: notify tried to call a listener " + fault +
            ". This probably means the following signal is order-dependent at index " + std::to_string(step + 1));
    logLine(encode(valueOf(signal.names)));
}

// The returned function owns its path but refers to this object, which has to outlive it. The
// number of listeners called is dropped.
std::function<void(const Value&)> QVNotification::signal(SignalPath path) {
    return [this, path = std::move(path)](const Value& arguments) { notify(path, arguments); };
}
