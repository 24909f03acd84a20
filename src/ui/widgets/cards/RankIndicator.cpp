/*
 * Fits the number of stars to the maximum rank and refills them whenever either rank changes.
 */
#include "ui/widgets/cards/RankIndicator.h"

#include <algorithm>

#include "ui/widgets/layouts/PopulateItems.h"

void RankIndicator::SetMaxRank(int rank) {
    if (std::exchange(maxRank, rank) != rank) Redraw();
}

void RankIndicator::SetCurrentRank(int rank) {
    if (std::exchange(currentRank, rank) != rank) Redraw();
}

// A negative maximum counts as 0, since the cast would turn it into a huge number. A current rank
// of 3 fills stars 0 to 2.
void RankIndicator::Redraw() {
    PopulateItems(std::size_t(std::max(maxRank, 0)), *fabStar, views, Owner());
    for (int rank = 0; auto& star : views) star->SetIsFilled(rank++ < currentRank);
}
