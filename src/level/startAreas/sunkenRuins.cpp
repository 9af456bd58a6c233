// The hall of the sunken ruins: a temple in the sand, seen between two columns. Nothing moves here.
#include "sprites/startAreaSheets.h"
#include "startAreas/startArea.h"

namespace {

class SunkenRuins final : public StartArea {
public:
    explicit SunkenRuins(Scene& scene) : StartArea(scene, sprites::startArea2, {}) {}

private:
    void load() override {
        add("startArea_back", ViewLayer::gameSpaceBack, {centre, -150});
        add("startArea_front", ViewLayer::foreground, {centre, -120});
        addRoof();
    }
};

} // namespace

std::unique_ptr<StartArea> makeSunkenRuins(Scene& scene) { return std::make_unique<SunkenRuins>(scene); }
