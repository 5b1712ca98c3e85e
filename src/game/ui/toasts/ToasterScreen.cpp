#include "game/ui/toasts/ToasterScreen.h"

#include "core/tasks/Waiting.h"
#include "engine/ui/Image.h"
#include "game/text/Lang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/Face.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/promos.h"

namespace lumaro {

static constexpr float kUsualStay = 2;  // seconds

Task<> ToasterElement::Populate(ToasterManager::ToasterDisplayEntry entry) {
  if (entry.Template) {
    entry.Title = Lang::Tran(entry.Template->Title());
    entry.Message = Lang::Tran(entry.Template->Message());
    if (entry.Template->CustomImage())
      entry.CustomImage = co_await engineFactory->Load<Sprite>(entry.Template->CustomImage());
  }
  GetComponent<Face>()->SetText(entry.Title);
  GetComponent<Face>()->SetDetail(entry.Message);
  SetImage(entry.CustomImage);
}

void ToasterElement::SetImage(const Ref<Sprite>& image) {
  customImage->SetPicture(image);
  customImage->Placement()->SetSiblingIndex(0);
  customImage->Owner()->SetActive(static_cast<bool>(image));
  defaultImage->SetActive(!image);
}

float ToasterScreen::SecondsToStay() const {
  const auto* settings = gameConfig ? gameConfig->DeeplinkRewardSettings.get() : nullptr;
  return settings && settings->toasterStayOnScreenDurationSecs > 0
             ? settings->toasterStayOnScreenDurationSecs
             : kUsualStay;
}

Task<> ToasterScreen::Show(ToasterManager::ToasterDisplayEntry entry) {
  co_await toaster->Populate(entry);
  TrackAppView(entry.AnalyticsUIViewId);
  Placement()->SetAsLastSibling();
  co_await EnterCoroutine();
  co_await Wait(SecondsToStay());
  co_await CloseCoroutine({});
}

}  // namespace lumaro
