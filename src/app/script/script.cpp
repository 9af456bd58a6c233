/*
 * Turns a text into preparations, launch arguments and a queue of timed lines, then plays that
 * queue against a running game. The constructor reads the whole text, prepare() applies it to the
 * engine, and step() follows the due lines between frames. A tap or swipe puts its touches back
 * into the queue. Other lines go to the verbs known here, then over the bus to whoever answers,
 * and a press that nobody took goes last to the button presser. Events of the bus, answers and
 * errors all leave through print().
 */
#include "script/script.h"

#include "core/scriptLine.h"
#include "core/settings.h"
#include "kinds/drawnLevel.h"
#include "ports/scriptedPorts.h"
#include "script/hands.h"

#include <istream>
#include <ostream>
#include <sstream>

namespace {

std::vector<std::string> wordsOf(const std::string& line) {
    std::istringstream text(line);
    return {std::istream_iterator<std::string>(text), {}};
}

std::string joined(std::span<const std::string> words) {
    std::string text;
    for (const std::string& word : words) text += (text.empty() ? "" : " ") + word;
    return text;
}

/// JSON, or else a text.
Value valueFrom(std::span<const std::string> words) { return decode(joined(words)).value_or(Value(joined(words))); }

// Takes a word only if the whole of it is a number: "50" gives 50, but "50ms" leaves letters
// unread and gives nothing.
std::optional<double> numberOf(const std::string& word) {
    std::istringstream text(word);
    double number = 0;
    return text >> number && text.eof() ? std::optional(number) : std::nullopt;
}

// An empty optional compares as less than any number, so a word that is no number fails the first
// test.
bool isScreenSide(const std::string& word) { return numberOf(word) >= 1 && numberOf(word) <= 8192; }

Date dateOf(const std::string& day, const std::string& time) {
    Date date;
    const std::string text = day + ' ' + time;
    const int read = std::sscanf(text.c_str(), "%d-%d-%d %d:%d:%d", &date.year, &date.month, &date.day, &date.hour,
                                 &date.min, &date.sec);
    if (read != 6) throw ScriptError("a date looks like 2026-01-05 10:00:00");
    return date;
}

constexpr double swipeTime = 100, swipeSteps = 6; // ms

/// Every line has a time and a name of its own, and JSON allows a key only once.
std::string printedKey(const std::string& key) {
    if (key == "time") return "ownTime";
    return key == "name" ? "ownName" : key;
}

} // namespace

Script::Script(std::istream& text, std::ostream& out) : out(out) {
    // Stands first, so that a `date` line, whose preparation runs later, replaces it.
    preparations.push_back(
        [](Engine& engine) { engine.calendar.time = secondsOf({.year = 2026, .month = 1, .day = 5, .hour = 10}); });
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        Line next{number, wordsOf(line)};
        if (next.words.empty() || next.words[0] == "#") continue;
        if (next.words == std::vector<std::string>{"level"}) {
            std::string drawing;
            while (++number, std::getline(text, line) && !wordsOf(line).empty()) drawing += line + '\n';
            next.words.push_back(std::move(drawing));
        }
        try {
            read(next);
        } catch (const ScriptError& error) {
            throw ScriptError("line " + std::to_string(next.number) + ": " + error.what());
        }
    }
}

// The first word decides: a number makes a timed line, anything else changes what the game finds
// at its start. A known word with the wrong count or with a word that should be a number matches
// no branch and is refused at the end like an unknown one.
void Script::read(const Line& line) {
    const auto& words = line.words;
    const auto count = words.size();
    if (const auto time = numberOf(words[0])) {
        if (count < 2) throw ScriptError("what shall happen then?");
        // Lines of equal time stay in the order of the text, since a multimap inserts behind equal
        // keys.
        lines.insert({*time, {line.number, {words.begin() + 1, words.end()}}});
    } else if (words[0] == "seed" && count == 2 && numberOf(words[1])) {
        launch.seed = numberOf(words[1]);
    } else if (words[0] == "date" && count == 3) {
        // The date is read now, so that a bad one is reported with its line number, but set only
        // in prepare().
        preparations.push_back(
            [date = dateOf(words[1], words[2])](Engine& engine) { engine.calendar.time = secondsOf(date); });
    } else if (words[0] == "platform" && count > 1) {
        preparations.push_back([name = joined(std::span(words).subspan(1))](Engine& engine) {
            engine.ports.device->facts.platform = name;
        });
    } else if (words[0] == "box" && count > 3) {
        // The capture copies all the words, although `words` is a reference, because the line is
        // gone by the time the preparation runs.
        preparations.push_back([=, value = valueFrom(std::span(words).subspan(3))](Engine& engine) {
            engine.boxes.box(words[1]).set(words[2], value);
        });
    } else if (words[0] == "setting" && count > 2) {
        preparations.push_back([key = words[1], value = valueFrom(std::span(words).subspan(2))](Engine& engine) {
            checkSettings(Value::Record{{key, value}}, "the script");
            engine.settings.make(key) = value;
        });
    } else if (words[0] == "answer" && count > 2) {
        answers.make(words[1]) = valueFrom(std::span(words).subspan(2));
    } else if (words[0] == "screen" && count == 3 && isScreenSide(words[1]) && isScreenSide(words[2])) {
        screenWidth = int(*numberOf(words[1]));
        screenHeight = int(*numberOf(words[2]));
    } else if (words[0] == "notification" && count == 2) {
        launch.notificationType = words[1];
    } else if (words[0] == "scene" && count == 2) {
        launch.scene = findScene(words[1]);
        if (!launch.scene) throw ScriptError("there is no scene " + words[1]);
    } else if (words[0] == "level" && count == 2) {
        std::string fault;
        const auto drawn = readDrawnLevel(words[1], fault);
        if (!drawn) throw ScriptError(fault);
        // Keeps a place that was given earlier, so `place` may stand before or after the drawing.
        launch.play = {.place = launch.play ? launch.play->place : std::nullopt, .drawing = drawn->level};
    } else if ((words[0] == "level" || words[0] == "place") && count == 4 && numberOf(words[1]) && numberOf(words[2])) {
        // A numbered level starts afresh and drops an earlier drawing; `place` leaves the drawing
        // as it is.
        if (words[0] == "level" || !launch.play) launch.play.emplace();
        launch.play->place = CurrentPosition{int(*numberOf(words[1])), int(*numberOf(words[2])), words[3]};
    } else {
        throw ScriptError("\"" + joined(words) + "\" says nothing to the game");
    }
}

// Preparations run in the order of the text, so of two lines that set the same thing the later one
// counts. The log refers to this script, which must therefore outlive the engine's last event.
void Script::prepare(Engine& engine) {
    for (const auto& prepare : preparations) prepare(engine);
    useScriptedPorts(engine, answers);
    engine.bus.log = [this, &engine](std::string_view name, const Value& event) { print(engine, name, event); };
}

bool Script::step(Game& game, const std::function<void(const std::string& path)>& save) {
    saveShot = save;
    while (!lines.empty() && lines.begin()->first <= game.time()) {
        // Taken out before it is followed, because following it may insert more lines. Those that
        // are due at once, such as the first touch of a tap, are still followed in this loop.
        const Line line = lines.extract(lines.begin()).mapped();
        if (line.words[0] == "end") return false;
        follow(game, line);
    }
    if (const auto missed = presser.step(game)) {
        print(game, "error", Value::Record{{"line", missed->line}, {"neverAnswered", missed->name}});
    }
    return !lines.empty() || !presser.isDone();
}

void Script::follow(Game& game, const Line& line) {
    const auto& words = line.words;
    const auto count = words.size();
    const auto number = [&](std::size_t place) { return place < count ? numberOf(words[place]) : std::nullopt; };
    const double now = game.time();
    if (words[0] == "touch" && count == 4 && number(2) && number(3)) {
        // A phase with another name leaves this chain without a return and is offered to the bus
        // below, like any line not known here.
        const auto phase = std::ranges::find(phaseNames, words[1]);
        if (phase != std::end(phaseNames)) {
            return game.touches.add(Phase(phase - phaseNames), 1, {*number(2), *number(3)});
        }
    } else if (words[0] == "tap" && count == 3) {
        touch(now, Phase::began, words[1], words[2]);
        return touch(now + tapTime, Phase::ended, words[1], words[2]);
    } else if (words[0] == "swipe" && count == 5 && number(1) && number(2) && number(3) && number(4)) {
        touch(now, Phase::began, words[1], words[2]);
        // From 400 to 300 the third step lies at 350, 50 ms after the start. The sixth reaches the
        // goal at 100 ms, the same time as the end of the touch, but goes first because it was
        // inserted first.
        for (double i = 1; i <= swipeSteps; ++i) {
            const double x = std::lerp(*number(1), *number(3), i / swipeSteps);
            const double y = std::lerp(*number(2), *number(4), i / swipeSteps);
            touch(now + i * swipeTime / swipeSteps, Phase::moved, std::to_string(x), std::to_string(y));
        }
        return touch(now + swipeTime, Phase::ended, words[3], words[4]);
    } else if (words[0] == "key" && count == 2) {
        game.keys.add({words[1], true});
        return game.keys.add({words[1], false});
    } else if (words[0] == "route" && count > 1) {
        return presser.route({words.begin() + 1, words.end()}, line.number);
    } else if (words[0] == "monkey" && count == 2 && number(1) >= 1 && number(1) <= 1e6) {
        return presser.monkey(int(*number(1)), launch.seed.value_or(0));
    } else if (words[0] == "shot" && count == 2) {
        return saveShot(words[1]);
    }
    bool isAnswered = false;
    std::vector<std::string> padded = words;
    // Listeners such as ScriptAnswers read the second word without asking for the count, so a lone
    // verb gets an empty one.
    if (count < 2) padded.emplace_back();
    // The answer refers to locals of this call, so a listener must give it before send() returns.
    // An empty value means that the line was understood and there is nothing to print.
    game.bus.send(ScriptLine{padded, [&](const Value& told) {
                                 isAnswered = true;
                                 if (told) print(game, joined(words), told);
                             }});
    // The bus is asked first, so a level can take the names of its own buttons before the presser
    // looks for one.
    if (isAnswered || (words[0] == "press" && count == 2 && presser.press(game, words[1]))) return;
    print(game, "error", Value::Record{{"line", line.number}, {"nobodyKnows", joined(words)}});
}

// The touch is queued as words, so that follow() reads it like a written line. Its number is 0
// because it stands on no line of the text.
void Script::touch(double time, Phase phase, const std::string& x, const std::string& y) {
    lines.insert({time, {0, {"touch", std::string(phaseNames[int(phase)]), x, y}}});
}

// The name alone decides what is a failure, so an event of the bus called "error" counts as well.
// A record's fields are laid beside time and name, any other value goes under "value", and an
// empty one adds nothing.
void Script::print(const Engine& engine, std::string_view name, const Value& told) {
    if (name == "error") hasErrors = true;
    Value::Record fields{{"time", std::round(engine.time())}, {"name", name}};
    if (const auto* record = told.get<Value::Record>()) {
        for (const auto& [key, value] : *record) fields.emplace_back(printedKey(key), value);
    } else if (told) {
        fields.emplace_back("value", told);
    }
    out << encode(fields) << '\n';
}
