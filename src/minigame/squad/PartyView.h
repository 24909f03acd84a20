#pragma once

#include <functional>
#include <optional>

#include "engine/draw/arena/LabelView.h"
#include "engine/world/Object.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

class OneSoliderView;
class RoadNode;
class StickmansParty;

/// The view of a squad: a few figures and its number. The winner's view ends the move when its fight is over.
class PartyView : public Component {
public:
    using Callback = std::function<void()>;

    std::vector<Ref<OneSoliderView>> soldiers;
    Ref<LabelView> CountLabel;

    void Init(StickmansParty&, std::vector<SoliderViewData>, bool isRespawn);
    void ShowCountTo(int previousCount);
    static const PivotSchema& GetSchema(std::size_t solidersCount);

    /// Moves the figures to their places for a fight. The callback comes when the first figure has arrived.
    void OnFightPositions(RoadNode&, Callback);
    void OnIdlePositions(Callback);
    void ShowFight(bool amIWin, RoadNode&);

    /// Without an argument the figures look at their opponent. They are drawn looking left, and are mirrored to look
    /// right.
    void SetHorDirection(std::optional<bool> lookLeft = {});
    void SetIdle();
    void SetRun();
    void SetAttack();
    void SetWin();
    /// Draws the squad on the left over the one on the right.
    void UpdateSorting();

    void OnAttack();
    void ShowGetDamage();
    void ShowDie();
    void ReportEndFight();

private:
    void SpawnSoliders(bool isRespawn);
    void RepositionCountLabel();
    void SoliderGO(std::size_t index, glm::vec3 targetPosition, Callback);
    void Arrange(const RoadNode&, const PivotSchema&, glm::vec3 labelShift, Callback);

    Ref<Object> content;  // the parent object of the figures
    Ref<StickmansParty> Party;
    std::vector<SoliderViewData> lastViewData;
    glm::vec3 startCountLabelPosition{0};
    Disposables CountRoutines;

public:
    FIELDS(PartyView, content)
};

}  // namespace RozizuzuZizizod
