#include "game/componentlibrary/lighting/RenderQueues.h"

#include "engine/app/EngineLog.h"

namespace lumaro {

RenderQueueList::RenderQueueList()
    : Queues{{"Background", 1000},   {"Geometry", 2000},    {"AlphaTest", 2450},
             {"GeometryLast", 2500}, {"Transparent", 3000}, {"Overlay", 4000}} {}

void RenderQueueList::Add(RenderQueue q) {
  const bool isKnown = std::ranges::any_of(
      Queues, [&](const RenderQueue& each) { return each.Name == q.Name || each.Value == q.Value; });
  if (isKnown) Refuse();
  else Queues.push_back(std::move(q));
  std::ranges::sort(Queues, {}, &RenderQueue::Value);
}

void RenderQueueList::AddDefaults() {
  Add("Stencil Mask", 1900);
  Add("Geometry", 2000);
  Add("Transparent", 3000);
}

void shaders::RenderQueues::Refuse() { EngineLog::Write(EngineLogKind::Log, "Queue already exists."); }

namespace pbr {

bool SupportMapPresets::IsEditable(const SupportMapDescription& desc) {
  return desc.Name != None && desc.Name != Default && desc.Name != Character && desc.Name != Environment;
}

void SupportMapPresets::AddDefaults() {
  using enum SurfaceProperty;
  constexpr SurfaceProperty kNothing = SurfaceProperty::None;
  Add({SupportMapPresets::None, /*Visible=*/false, kNothing, kNothing, kNothing, kNothing});
  Add({Default, /*Visible=*/true, Smoothness, AO, Metallic, kNothing});
  Add({Character, /*Visible=*/true, Smoothness, Tint, Metallic, Mask});
  Add({Environment, /*Visible=*/true, Smoothness, Mask, Metallic, kNothing});
}

}  // namespace pbr

}  // namespace lumaro
