#pragma once

#include <algorithm>

#include "engine/draw/Icon.h"
#include "engine/text/Term.h"
#include "state/currencies/IRewardData.h"

/// The table's first entry for this type of reward; nullptr if there is none, or if that entry is empty.
template <class Entry>
const Entry* EntryFor(const std::vector<Entry>& table, RewardType type) {
    auto found = std::ranges::find(table, type, &Entry::type);
    return found == table.end() || found->IsEmpty() ? nullptr : &*found;
}

struct IconByRewardType {
    RewardType type{};
    std::shared_ptr<Icon> icon;
    bool IsEmpty() const { return !icon; }
    FIELDS(IconByRewardType, type, icon)
};

struct TitleKeyByRewardType {
    RewardType type{};
    Term key;
    bool IsEmpty() const { return key.key.empty(); }
    FIELDS(TitleKeyByRewardType, type, key)
};

struct ColorByRewardType {
    RewardType type{};
    Colour color{0, 0, 0, 0};
    bool IsEmpty() const { return type == RewardType() && color == Colour{0, 0, 0, 0}; }
    FIELDS(ColorByRewardType, type, color)
};
