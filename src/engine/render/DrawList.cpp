#include "engine/render/DrawList.h"

#include <bit>

#include "engine/Single.h"
#include "engine/render/Material.h"

namespace engine {

namespace {
struct Collectors {
  Signal<DrawList&> signal;
};
constexpr int kFirstSortedByDistance = 2501;
}  // namespace

Signal<DrawList&>& DrawList::Collecting() { return Single<Collectors>().signal; }

void DrawList::Begin(const Camera* newViewer) {
  viewer = newViewer;
  items.clear();
  places.clear();
}

void DrawList::Add(const DrawItem& item) {
  items.push_back(item);
  if (item.queue == DrawItem::kQueueOfMaterial)
    items.back().queue = item.material ? item.material->renderQueue : DrawItem::kTransparentQueue;
}

// The bits of positive floats, read as an integer, have the same order as the floats.
static std::uint64_t DepthKey(const DrawItem& item) {
  std::uint32_t nearness = 0;
  if (item.queue >= kFirstSortedByDistance) nearness = ~std::bit_cast<std::uint32_t>(std::max(item.distance, 0.0f));
  return static_cast<std::uint64_t>(std::max(item.queue, 0)) << 32 | nearness;
}

void DrawList::Sort() {
  places.clear();
  for (std::uint32_t i = 0; i < items.size(); ++i) {
    const DrawItem& item = items[i];
    places.push_back(
        {DepthKey(item),
         static_cast<std::uint64_t>(static_cast<std::uint32_t>(item.owner)) << 32 |
             static_cast<std::uint32_t>(item.part),
         i});
  }
  // No two entries are equal, so every sort gives the same result. std::sort allocates no memory.
  std::sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
    return std::tie(a.depth, a.order, a.item) < std::tie(b.depth, b.order, b.item);
  });
}

}  // namespace engine
