#include "game/ui/lists/HeightOfRows.h"

#include "engine/ui/LayoutElement.h"
#include "game/ui/lists/FlowBaseScroll.h"

namespace lumaro {

void HeightOfRows::OnCreated() { greatestHeight = GetComponent<LayoutElement>()->preferredHeight; }

void HeightOfRows::OnLateUpdate() {
  const auto& list = *GetComponent<FlowBaseScroll>();
  const float rows = list.Initialized() ? list.ContentSize() : 0;
  if (rows > 0) GetComponent<LayoutElement>()->preferredHeight = std::min(rows, greatestHeight);
}

}  // namespace lumaro
