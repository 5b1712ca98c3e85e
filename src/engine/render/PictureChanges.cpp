#include "engine/render/PictureChanges.h"

namespace engine {

static float AreaOf(Rect rect) { return rect.width * rect.height; }

Rect Common(Rect a, Rect b) {
  const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)},
      high{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
  return {low.x, low.y, std::max(high.x - low.x, 0.0f), std::max(high.y - low.y, 0.0f)};
}

static Rect Around(Rect a, Rect b) {
  const Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)},
      high{std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)};
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void PictureChanges::Begin(Rect newWhole) {
  isKnown = isKnown && newWhole == whole;
  whole = newWhole;
  std::swap(last, next);
  next.clear();
}

void PictureChanges::Add(std::uint64_t fingerprint, Rect area) { next.push_back({fingerprint, Common(area, whole)}); }

const std::vector<Rect>& PictureChanges::Find() {
  areas.clear();
  if (!std::exchange(isKnown, true)) {
    areas.push_back(whole);
    return areas;
  }
  std::span<const Thing> before = last, after = next;
  if (before.size() == after.size()) {
    for (std::size_t i = 0; i < before.size(); ++i) {
      if (before[i] == after[i]) continue;
      AddArea(before[i].area);
      AddArea(after[i].area);
    }
    return areas;
  }
  while (!before.empty() && !after.empty() && before.front() == after.front()) {
    before = before.subspan(1);
    after = after.subspan(1);
  }
  while (!before.empty() && !after.empty() && before.back() == after.back()) {
    before = before.first(before.size() - 1);
    after = after.first(after.size() - 1);
  }
  FindMoved(before, after);
  return areas;
}

// Things have come or gone, so the others have other places in the list. They are unchanged if they still follow each
// other in the same order.
void PictureChanges::FindMoved(std::span<const Thing> before, std::span<const Thing> after) {
  auto sorted = [&](std::span<const Thing> things, std::vector<std::uint64_t>& kinds) {
    kinds.clear();
    for (const Thing& thing : things) kinds.push_back(thing.fingerprint);
    std::ranges::sort(kinds);
  };
  sorted(before, lastKinds);
  sorted(after, nextKinds);
  auto old = before.begin();
  for (const Thing& thing : after) {
    if (!std::ranges::binary_search(lastKinds, thing.fingerprint)) {
      AddArea(thing.area);
      continue;
    }
    for (; old != before.end() && !std::ranges::binary_search(nextKinds, old->fingerprint); ++old) AddArea(old->area);
    const bool isInOrder = old != before.end() && *old == thing;
    if (!isInOrder) AddArea(thing.area);
    if (!isInOrder && old != before.end()) AddArea(old->area);
    if (old != before.end()) ++old;
  }
  for (; old != before.end(); ++old) AddArea(old->area);
}

void PictureChanges::AddArea(Rect area) {
  if (AreaOf(area) <= 0) return;
  auto touches = [&](Rect each) { return AreaOf(Common(each, area)) > 0; };
  for (auto found = std::ranges::find_if(areas, touches); found != areas.end();
       found = std::ranges::find_if(areas, touches)) {
    area = Around(area, *found);
    areas.erase(found);
  }
  areas.push_back(area);
  if (areas.size() <= kMostAreas) return;
  // Joins the new area with the one that grows least. They may then touch others.
  areas.pop_back();
  auto growth = [&](Rect each) { return AreaOf(Around(each, area)) - AreaOf(each); };
  const auto nearest = std::ranges::min_element(areas, {}, growth);
  const Rect joined = Around(*nearest, area);
  areas.erase(nearest);
  AddArea(joined);
}

}  // namespace engine
