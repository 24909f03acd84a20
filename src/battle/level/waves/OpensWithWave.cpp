#include "battle/level/waves/OpensWithWave.h"

#include <algorithm>

#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"

void OpensWithWave::OnFrame() {
    if (!closed->IsActive() || !HasCome()) return;
    closed->SetActive(false);
    opened->SetActive(true);
}

bool OpensWithWave::HasCome() const {
    // While the map is being built, there is no current section yet. The waves of another section don't count.
    auto* section = CurrentMap().GetCurrentSectionData();
    if (!section || !section->bounds.Intersects({Owner().Position(), {0, 9, 0}})) return false;
    return std::ranges::count(section->currentWave, Owner().Find<MapItemEnemy>()->wave) > 0;
}
