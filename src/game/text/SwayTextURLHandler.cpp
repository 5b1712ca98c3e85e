#include "game/text/SwayTextURLHandler.h"

#include "engine/ui/Canvas.h"
#include "game/app/SwayURLHandler.h"
#include "game/text/SwayText.h"

namespace lumaro {

void SwayTextURLHandler::OnPointerClick(PointerEvent& event) {
  auto* text = GetComponent<SwayText>();
  if (!text || !swayURLHandler || !CanvasOf(*text)) return;
  const int link = text->LinkAt(event.position, CanvasOf(*text)->RootCanvas()->PointerCamera());
  if (link >= 0) swayURLHandler->HandleURL(text->LinkId(link));
}

}  // namespace lumaro
