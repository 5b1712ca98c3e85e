#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

// The position of a scroll view, 0 to 1 each way, that brings a spot of an item to its middle as far as it can go.
// The spot is a share of the item's size. Where there is nothing to scroll: 0.5.
Vec2 GetNormalizedScrollPositionFor(const ScrollView& view, const RectTransform& item, Vec2 itemHotspot = {0.5f, 0.5f});

Task<> SmoothScrollToEnd(Ref<ScrollView> view);  // down to its last row, evenly

}  // namespace lumaro
