// The popup of a find: an artifact, or the scroll of the next area, under a spotlight.
#pragma once

#include "hud/panelBoard.h"
#include "profile/records.h"
#include "store/sparks.h"

class SpineHelper;

class UnlockHud final : public PanelBoard {
public:
    UnlockHud(GameHud& hud, double width, const GameUnlocks& record);

    const GameUnlocks record;
    std::string artifactName; ///< empty for a scroll
    int artifactPack = 1;

    bool isArtifact() const { return record.type == "artifact"; }
    void show();
    /// Arms the claim button. It only leaves the popup: every way out claims the find.
    void initialize();
    /// Nothing more begins: no bark, no spark, no further animation.
    void stop();

private:
    void addArtifact(Point centre);
    void addScroll(Point centre);
    void addName(const std::string& name, double y);
    void play(SpineHelper& skeleton, const std::string& first, double time, const std::string& loop);
    std::string nextArea() const { return std::to_string(record.area + 1); }

    Ref<SpineHelper> spotlight, scroll;
    SlicedButton* claim = nullptr;
    Sparks sparks;
    Timers timers;
};

/// Clears the waiting record, and opens a scroll's area in the same save. An artifact is claimed by the museum.
void claimFind(ProfileManager& profile, const GameUnlocks& record);
