#include "game/frontend/playsong/FittedTitle.h"

#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "game/ui/theme/Words.h"

namespace lumaro {

void FittedTitle::OnLateUpdate() {
  auto* label = GetComponent<Label>();
  const core::Rect own = As<RectTransform>(Placement())->Rect();
  const Vec2 room{own.width, own.height + box->Rect().height - leastShareOfBox * page->Rect().height};
  if (label->Text() == fittedText && (room - fittedRoom).Length() < 1) return;
  fittedText = label->Text();
  fittedRoom = room;
  constexpr float kTwoLines = 2.2f;  // as a factor of the text size
  for (TextRole role : {TextRole::Hero, TextRole::Title, TextRole::Head}) {
    GetComponent<Words>()->Set(role, Ink::Chalk);
    if (label->PreferredSize(room.x).y <= std::min(std::max(room.y, label->Size()), kTwoLines * label->Size())) return;
  }
}

}  // namespace lumaro
