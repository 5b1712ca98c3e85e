#include "game/ui/lists/HeightOfRows.h"

#include "engine/ui/LayoutElement.h"
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

// A FlowBaseScroll creates only the visible rows, and knows the size of all.
static float SizeOfRows(const SceneObject& list) {
  const auto* flow = list.GetComponent<FlowBaseScroll>();
  if (!flow) return list.GetComponent<ScrollView>()->content->Rect().height;
  return flow->Initialized() ? flow->ContentSize() : 0;
}

void HeightOfRows::OnCreated() { greatestHeight = GetComponent<LayoutElement>()->preferredHeight; }

void HeightOfRows::OnLateUpdate() {
  const float rows = SizeOfRows(*Owner());
  if (rows > 0) GetComponent<LayoutElement>()->preferredHeight = std::min(rows, greatestHeight);
}

}  // namespace lumaro
