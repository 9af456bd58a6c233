// What things do to each other and to the digger, as pictures before and after.
#include "picture.h"

namespace {

// One rule told as two drawings: pressing the buttons in order must turn the first into the
// second.
struct Case {
    const char* rule;
    std::vector<Button> presses;
    const char* before;
    const char* after;
};

// Each case gets a Play of its own, so nothing carries over from one to the next. The trace puts
// the rule's words into a failure, which would otherwise name only this helper.
void check(std::initializer_list<Case> cases) {
    for (const auto& [rule, presses, before, after] : cases) {
        SCOPED_TRACE(rule);
        Play play(before);
        for (const Button button : presses) play.press(button);
        // The picture is compared once things have come to rest, so these cases hold no times.
        play.settles(after);
    }
}

} // namespace

// In the drawings D is the digger, O a boulder, C a chest, s firm ground, d earth that he can dig,
// i ice and a dot an empty cell. A press towards d removes it and leaves him where he stands.
TEST(Items, boulders) {
    check({
        {"a push rolls it one cell", {right}, R"(
            DO...
            sssss)", R"(
            D.O..
            sssss)"},
        {"over an edge it falls", {right}, R"(
            DO..
            ss.s
            s..s
            ssss)", R"(
            D...
            ss.s
            s.Os
            ssss)"},
        {"it doesn't move against a wall", {right}, R"(
            DOs
            sss)", R"(
            DOs
            sss)"},
        {"nor against another", {right}, R"(
            DOO.
            ssss)", R"(
            DOO.
            ssss)"},
        {"on ice it slides to the end", {right}, R"(
            DO....
            iiiiis
            ssssss)", R"(
            D....O
            iiiiis
            ssssss)"},
        {"what rests on it falls when it rolls away", {right}, R"(
            .O..
            DO..
            ssss)", R"(
            ....
            DOO.
            ssss)"},
        {"it falls when its floor is dug away", {right}, R"(
            .O.
            Dd.
            s.s
            sss)", R"(
            ...
            D..
            sOs
            sss)"},
        {"it breaks a chest that it rolls into", {right}, R"(
            DOC.
            ssss)", R"(
            D.O.
            ssss)"},
        {"and one that it falls on", {right}, R"(
            DO..
            ss.s
            s.Cs
            ssss)", R"(
            D...
            ss.s
            s.Os
            ssss)"},
    });
}

// Both chests have the same letter, so the last case shows only that a single one is left in the
// lower cell.
TEST(Items, chests) {
    check({
        {"he takes it by walking into it", {right}, R"(
            DC.
            sss)", R"(
            .D.
            sss)"},
        {"it falls when its floor is dug away", {right}, R"(
            .C.
            Dd.
            s.s
            sss)", R"(
            ...
            D..
            sCs
            sss)"},
        {"one that falls on another breaks it", {right}, R"(
            .C.
            Dd.
            sCs
            sss)", R"(
            ...
            D..
            sCs
            sss)"},
    });
}
