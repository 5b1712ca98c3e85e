#pragma once
#include "engine/ui/ScrollView.h"

namespace lumaro {

// Returns the scroll position at which a point of the item is in the centre, or as close to it as possible. x and y are
// from 0 to 1. itemHotspot is the point in shares of the item's size. Returns 0.5 where the view cannot scroll.
Vec2 GetNormalizedScrollPositionFor(const ScrollView& view, const RectTransform& item, Vec2 itemHotspot = {0.5f, 0.5f});

Task<> SmoothScrollToEnd(Ref<ScrollView> view);  // scrolls to the end at a constant speed

}  // namespace lumaro
