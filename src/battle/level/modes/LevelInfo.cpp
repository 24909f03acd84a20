#include "battle/level/modes/LevelInfo.h"

#include "engine/base/Number.h"
#include "settings/schema/Settings.h"

LevelInfo::LevelInfo(const Settings& settings, const Level& level)
    : name(level.name),
      coins(ToInt(level.coins)),
      keys(ToInt(level.keys)),
      world(level.world),
      meta(level.defaultMeta),
      sectionMeta(level.sections) {
    for (auto& addition : level.additionFromFromLootBox) {
        for (auto& box : settings.lootBoxes)
            if (box.name == addition) {
                additionLootBoxes.push_back(box);
                break;
            }
        for (auto& box : settings.fixedLootBoxes)
            if (box.root == addition) {
                additionFixedLootBoxes.push_back(box);
                break;
            }
    }
}

const LevelSection* LevelInfo::GetSectionInfo(int index) const {
    return index >= 0 && index < int(sectionMeta.size()) ? &sectionMeta[std::size_t(index)] : nullptr;
}
