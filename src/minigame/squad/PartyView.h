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

/// A squad as it is seen: a few figures and its number. The end of the winner's fight here ends the move.
class PartyView : public Component {
public:
    using Callback = std::function<void()>;

    std::vector<Ref<OneSoliderView>> soldiers;
    Ref<LabelView> CountLabel;

    void Init(StickmansParty&, std::vector<SoliderViewData>, bool isRespawn);
    void ShowCountTo(int previousCount);
    static const PivotSchema& GetSchema(std::size_t solidersCount);

    /// The callbacks come when the first figure has its place.
    void OnFightPositions(RoadNode&, Callback);
    void OnIdlePositions(Callback);
    void ShowFight(bool amIWin, RoadNode&);

    /// Towards its opponent, unless told. The figures look left as they are made, and are mirrored to look right.
    void SetHorDirection(std::optional<bool> lookLeft = {});
    void SetIdle();
    void SetRun();
    void SetAttack();
    void SetWin();
    /// The squad on the left is drawn over the one on the right.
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

    Ref<Object> content;  // the figures stand below it
    Ref<StickmansParty> Party;
    std::vector<SoliderViewData> lastViewData;
    glm::vec3 startCountLabelPosition{0};
    Disposables CountRoutines;

public:
    FIELDS(PartyView, content)
};

}  // namespace RozizuzuZizizod
