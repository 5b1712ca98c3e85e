#include "game/ui/popups/ToasterScreen.h"

#include "core/tasks/Waiting.h"
#include "core/text/Utf16.h"
#include "engine/ui/Image.h"
#include "game/text/Lang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/promos.h"

namespace lumaro {

static constexpr float kUsualStay = 2;  // seconds
static constexpr float kLettersReadInASecond = 15;

Task<std::string> ToasterElement::Populate(ToasterManager::ToasterDisplayEntry entry) {
  if (entry.Template) {
    entry.Title = Lang::Tran(entry.Template->Title());
    entry.Message = Lang::Tran(entry.Template->Message());
    if (entry.Template->CustomImage())
      entry.CustomImage = co_await engineFactory->Load<Sprite>(entry.Template->CustomImage());
  }
  GetComponent<Face>()->SetText(entry.Title);
  GetComponent<Face>()->SetDetail(entry.Message);
  SetImage(entry.CustomImage);
  co_return entry.Message;
}

void ToasterElement::SetImage(const Ref<Sprite>& image) {
  if (customImage) {
    customImage->SetPicture(image);
    customImage->Placement()->SetSiblingIndex(0);
    customImage->Owner()->SetActive(static_cast<bool>(image));
  }
  if (defaultImage) defaultImage->SetActive(!image);
}

// A long message stays until it can be read.
float ToasterScreen::SecondsToStay(const std::string& message) const {
  const auto* settings = gameConfig ? gameConfig->DeeplinkRewardSettings.get() : nullptr;
  const bool isSet = settings && settings->toasterStayOnScreenDurationSecs > 0;
  const float usual = isSet ? settings->toasterStayOnScreenDurationSecs : kUsualStay;
  return std::max(usual, static_cast<float>(Utf16Length(message)) / kLettersReadInASecond);
}

Task<> ToasterScreen::Show(ToasterManager::ToasterDisplayEntry entry) {
  const std::string message = co_await toaster->Populate(entry);
  TrackAppView(entry.AnalyticsUIViewId);
  Placement()->SetAsLastSibling();
  co_await EnterCoroutine();
  co_await Wait(SecondsToStay(message));
  co_await CloseCoroutine({});
}

}  // namespace lumaro
