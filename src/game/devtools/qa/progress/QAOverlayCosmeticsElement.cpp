#include "game/devtools/qa/progress/QAOverlayCosmeticsElement.h"

#include "game/devtools/qa/progress/QAOverlayCosmeticsItemElement.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void QAOverlayCosmeticsElement::Build(PanelRows rows) {
  for (const CheatType kind :
       {CheatType::UnlockCallingCard, CheatType::UnlockProfileIcon, CheatType::UnlockTrackSkin, CheatType::UnlockEmoji})
    engineFactory->AddComponent<QAOverlayCosmeticsItemElement>(*rows.Group().Area())->Setup(kind);
}

}  // namespace lumaro
