/*
 * Answers two kinds of script line: `print hud` gets a record of what the HUD shows, and `hud`
 * with a state's name becomes a request for `changeState`. A line with other words, unreadable
 * JSON or a state that nobody serves returns without an answer.
 */
#include "hud/hudScript.h"

#include "core/game.h"
#include "core/scriptLine.h"
#include "hud/gameHud.h"
#include "profile/earnedExperience.h"
#include "profile/profileManager.h"

Value describeHud(const GameHud& hud) {
    Value::List answering;
    for (const ButtonInView& button : buttonsInView(hud.game)) {
        if (button.answers) answering.emplace_back(button.name);
    }
    return Value::Record{{"state", hud.currentState().name},
                         {"pending", hud.pendingState() ? hud.pendingState()->name : ""},
                         {"isHudBusy", hud.host.isHudBusy},
                         {"screenPath", hud.host.getScreenPath()},
                         {"backActions", hud.host.backButtonActions.depth()},
                         {"card", hud.colorCard->isVisible ? hud.colorCard->alpha : 0},
                         {"speech", hud.speechText()},
                         {"energy", hud.upperHud.energyText()},
                         {"gold", hud.upperHud.gold.text()},
                         {"diamonds", hud.upperHud.diamonds.text()},
                         {"rank", hud.upperHud.rankText()},
                         {"experience", hud.game.profileManager->getPlayerExperience() - hiddenExperience(hud.game)},
                         {"buttons", answering}};
}

void answerScript(GameHud& hud, const ScriptLine& line) {
    const std::vector<std::string>& words = line.words;
    if (words.size() < 2) return;
    if (words[0] == "print" && words[1] == "hud") return line.answer(describeHud(hud));
    if (words[0] != "hud") return;

    std::string json;
    // JSON that contains spaces arrives as several words, so they are joined again:
    // `{"currentLives":` and `2}` give one object. With no words left, `{}` stands in and the
    // record keeps its defaults.
    for (std::size_t i = 2; i < words.size(); ++i) json += words[i] + ' ';
    const std::optional<Value> fields = decode(json.empty() ? "{}" : json);
    const std::optional<HudRequest> request = fields ? hud.game.hudStates->requestFor(words[1], *fields) : std::nullopt;
    if (!request) return;
    // Sent before the change starts, so it tells that the request was understood, not that the
    // state was entered.
    line.answer({});
    hud.changeState(*request);
}
