/*
 * Plays ad bridges from a script. A call goes to the bus first, then raises its operation's count,
 * which selects the reports to schedule and the answer to return. Reports reach listeners later,
 * through timers on the engine's timeline. A bridge can also make further bridges, which join the
 * same port under names of their own.
 */
#include "ports/scriptedAds.h"

#include "engine/engine.h"
#include "ports/scriptedPorts.h"

namespace {

class ScriptedAds;

class ScriptedBridge final : public AdBridge {
public:
    ScriptedBridge(ScriptedAds& port, std::string name, Value script);

    bool offers(std::string_view operation) const override {
        return std::ranges::count(script["lacks"].list(), Value(operation)) == 0;
    }
    Value call(std::string_view operation, const Value& arguments) override;
    // Registering is itself a call of the operation: it is counted, told on the bus and followed
    // by its reports.
    void listen(std::string_view operation, Listener listener) override {
        listeners[std::string(operation)] = std::move(listener);
        call(operation, {});
    }

private:
    void schedule(const Value& report);

    ScriptedAds& port;
    const std::string name;
    const Value script;
    std::map<std::string, Listener> listeners;
    std::map<std::string, std::size_t> callCounts;
    Timers timers;
};

class ScriptedAds final : public AdsPort {
public:
    explicit ScriptedAds(Engine& engine) : engine(engine) {}

    // Builds the bridge in place. Map nodes never move, which the timers' captured `this` and the
    // pointers from `find` rely on. A name already taken keeps its first bridge.
    void add(const std::string& name, const Value& script) { bridges.try_emplace(name, *this, name, script); }
    AdBridge* find(std::string_view name) override {
        const auto found = bridges.find(name);
        return found == bridges.end() ? nullptr : &found->second;
    }

    Engine& engine;

private:
    std::map<std::string, ScriptedBridge, std::less<>> bridges;
};

ScriptedBridge::ScriptedBridge(ScriptedAds& port, std::string name, Value script)
    : port(port), name(std::move(name)), script(std::move(script)), timers(port.engine.timeline) {
    for (const Value& report : this->script["reports"].list()) {
        if (!report["on"]) schedule(report);
    }
}

Value ScriptedBridge::call(std::string_view operation, const Value& arguments) {
    Value printed = arguments;
    printed.remove("ids");
    if (printed.record().empty()) printed = {};
    port.engine.bus.send(PortCall{.call = operation, .value = printed, .bridge = name, .ids = arguments["ids"]});

    const std::size_t count = ++callCounts[std::string(operation)];
    for (const Value& report : script["reports"].list()) {
        // Without `call` the default is the present count, so the report follows each call of the
        // operation.
        if (report["on"] == operation && report["call"].as(count) == count) schedule(report);
    }
    if (operation == "new" && script["makes"]) {
        // The second "new" on a bridge "x" makes "x.2".
        const std::string made = name + "." + std::to_string(count);
        port.add(made, script["makes"]);
        return made;
    }
    const Value::List& answers = script["answers"][operation].list();
    // With two answers, calls 1, 2 and 3 get the first, the second and the second again.
    return answers.empty() ? Value() : answers[std::min(count, answers.size()) - 1];
}

void ScriptedBridge::schedule(const Value& report) {
    // Capturing the report by reference works because it lies in the bridge's own constant script.
    timers.newTimer(report["after"].as<double>(), [this, &report] {
        const Listener listener = listeners[report["to"].as<std::string>()]; // A copy, since the call may replace it.
        if (listener) listener(report["with"]);
    });
}

} // namespace

std::unique_ptr<AdsPort> newScriptedAds(Engine& engine, const Value& bridges) {
    auto port = std::make_unique<ScriptedAds>(engine);
    for (const auto& [name, script] : bridges.record()) port->add(name, script);
    return port;
}
