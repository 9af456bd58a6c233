// The eight states that only move the bars. Every other state stands beside its panel.
#pragma once

class HudStates;

void addBarStates(HudStates& states);
