#pragma once

#include "engine/world/Template.h"
#include "state/currencies/IRewardData.h"

class IRewardPreview {
public:
    virtual ~IRewardPreview() = default;
    /// Does nothing if the item isn't of the class that this preview shows.
    virtual void Build(const IRewardData&) = 0;
};

/// A reward as a small card. Its template has a `FadeGroup`. It is 184 wide and high, but also works in any other size.
class BaseRewardPreview : public Component, public IRewardPreview {};

struct PreviewPrefabByRewardType {
    RewardType type{};
    std::shared_ptr<Template> pref;
    bool IsEmpty() const { return !pref; }
    FIELDS(PreviewPrefabByRewardType, type, pref)
};

/// The templates of the cards, by type of reward.
class RewardPreviews : public Asset {
public:
    static RewardPreviews& Load();  ///< loads the templates that the game uses

    std::vector<PreviewPrefabByRewardType> prefs;
    /// A new card that shows the item; nullptr when its type has none.
    BaseRewardPreview* Make(const IRewardData&, Object& parent) const;

    FIELDS(RewardPreviews, prefs)
};
