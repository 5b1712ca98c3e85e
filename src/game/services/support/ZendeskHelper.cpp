#include "game/services/support/ZendeskHelper.h"

#include "core/text/Ascii.h"
#include "game/text/Lang.h"
#include "game/ui/input/IBackButton.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/sharedlang.h"

namespace lumaro {

static SupportSdk& Sdk() { return *PlatformServices::Current().supportSdk; }

Task<> ZendeskHelper::SetUp(Callback<std::vector<std::string>> roosters, std::string zendeskUserToken) {
  Clean();
  const int mine = setUps;
  tellRoosters = std::move(roosters);
  Sdk().Create({this, &ZendeskHelper::Pause}, {this, &ZendeskHelper::Resume});
  exists = true;
  while (Sdk().Status() == kSupportNotInitialised || Sdk().Status() == kSupportInProgress) {
    co_await NextFrame();
    if (mine != setUps) co_return;
  }
  isEnabled = Sdk().Status() == kSupportInitialised;
  if (!isEnabled) co_return;
  Sdk().SetIdentity(zendeskUserToken);
  Sdk().SetLocale(HelpCentreLocale());
  Sdk().RequestUpdates({this, [this, mine](const std::vector<SupportSdk::Update>& updates) {
                          if (mine == setUps) GetRequestUpdatesCallback(updates);
                        }});
}

std::string ZendeskHelper::HelpCentreLocale() const {
  auto language = config::ZendeskLanguage::English;
  if (gameConfig->ZendeskLanguageTable)
    for (const config::ZendeskLocales& row : gameConfig->ZendeskLanguageTable->Locales) {
      if (!row.GameLocale() || row.GameLocale()->id != Lang::Language()) continue;
      language = row.ZendeskLanguage;
      break;
    }
  return ToLowerAscii(EnumName(language));
}

void ZendeskHelper::GetRequestUpdatesCallback(const std::vector<SupportSdk::Update>& updates) {
  if (updates.empty() || !tellRoosters) return;
  std::vector<std::string> texts;
  for (const SupportSdk::Update& update : updates) texts.push_back(Concat(update.id, ":", update.newComments));
  tellRoosters(texts);
}

void ZendeskHelper::Clean() {
  ++setUps;
  onCloseCallback = {};
  isEnabled = false;
  if (std::exchange(isOpen, false)) backButton->Enable();
  if (std::exchange(exists, false)) Sdk().Destroy();
}

void ZendeskHelper::SetInvisibleCustomFields(const std::map<std::int64_t, std::string>& playerInfo) {
  if (exists) Sdk().SetHiddenFields(playerInfo);
}

void ZendeskHelper::OpenSupportPanel(Callback<> onClose) {
  if (!exists) {
    if (onClose) onClose();
    return;
  }
  onCloseCallback = std::move(onClose);
  Sdk().OpenPanel();
}

void ZendeskHelper::OpenHelpCenter() {
  onCloseCallback = {};
  if (exists) Sdk().OpenHelpCentre();
}

void ZendeskHelper::ForceClose() {
  onCloseCallback = {};  // it must not be called in a session that is ending
  if (exists) Sdk().PressClose();
}

void ZendeskHelper::ClearLocalStoredAccount() {
  Sdk().ClearStorage();
  Sdk().ClearUser();
}

void ZendeskHelper::Pause() {
  isOpen = true;
  backButton->Disable();
}

void ZendeskHelper::Resume() {
  isOpen = false;
  backButton->Enable();
  if (const Callback<> closed = std::exchange(onCloseCallback, {})) closed();
}

}  // namespace lumaro
