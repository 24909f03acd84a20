#pragma once

#include <functional>

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/world/Template.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"

enum class RewardType;
struct LevelCompleteData;
struct PickedDrop;

/// Shows what the player has won in a battle, tile by tile, and offers to double it for an ad. The caller grants the
/// rewards.
class PickedItems : public Component {
public:
    using Action = std::function<void()>;
    struct Shape {
        int rows, columns;
        bool operator==(const Shape&) const = default;
    };

    void Show(const LevelCompleteData&, Action collect, Action onX2Done);
    void Dispose();
    /// Calls `collect`, only once for each Show.
    void HandleCollect();
    void HandleX2Intent();
    void AfterAdvWatch(bool isSuccess);

    static bool CanShowX2();
    void UpdateX2Allowed() { SetX2Allowed(CanShowX2()); }
    /// The number of different rewards. Energy counts too, though it has no tile.
    static int DropCount(const LevelCompleteData&);
    static Shape CalculateColumnsCount(int elementsCount);

private:
    struct Tile {
        Ref<Object> object;
        Ref<FadeGroup> group;
        RewardType type;
    };

    void BuildSimpleResources(int coins, int keys);
    void BuildDrops(const PickedDrop&);
    template <class T>
    T& Spawn(const Template&, RewardType, std::string name);

    float SetupGrid(int elementsCount);  // returns the grid's height
    void SetCentrize(bool fromLeft);
    void SetLayoutsState(bool state);
    void SetFadesState(bool state);
    Routine Appear(float height, bool offersX2);
    void OnShowEnd();

    bool HasX2Button() const { return x2Button && x2ButtonRect && x2ButtonCanvasGroup; }
    void SetX2Allowed(bool isAllowed);
    float X2Space(bool isAllowed) const;
    void ShowX2Claim(bool isAllowed, float duration);
    Routine Double();

    std::vector<Tile> spawnedDrop;
    std::vector<Ref<Object>> spawnedSimpleResources;
    Action collect, onX2Done;
    bool x2Allowed = false;
    bool isWatching = false;  // true while an ad is open, since key presses still reach this popup then

    Ref<ScrollView> scroll;
    Ref<Rectangle> viewPort, container;
    Ref<GridLayout> gridLayout;
    Ref<SmoothAppearenceElement> smoothAppearenceElement;
    // Objects that appear together with the tiles, such as the button that takes the rewards.
    std::vector<Ref<Object>> fades;
    std::shared_ptr<Template> prefGearItem, prefReceiptItem, simpleResource, partRewardPreview;
    Ref<Button> x2Button;
    Ref<Rectangle> x2ButtonRect;
    Ref<FadeGroup> x2ButtonCanvasGroup;

public:
    FIELDS(PickedItems, scroll, viewPort, container, gridLayout, smoothAppearenceElement, fades, prefGearItem,
           prefReceiptItem, simpleResource, partRewardPreview, x2Button, x2ButtonRect, x2ButtonCanvasGroup)
    CALLS(HandleCollect, HandleX2Intent)
};
