#include "game/services/support/PlayerSupport.h"

#include "core/text/CharUtils.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/services/support/PlayerSupportAccountInfo.h"
#include "game/services/support/PlayerSupportRoosters.h"
#include "game/services/support/ZendeskHelper.h"
#include "logic/features/FeatureFlags.h"
#include "model/vantor.model.h"

namespace lumaro {

void PlayerSupport::OnInjected() {
  contextEnabledEvent->Add({this, [this](ContextEnabledEvent) { SetUpHelper(); }});
  contextDisabledEvent->Add({this, [this](ContextDisabledEvent) { zendeskHelper->Clean(); }});
  SetUpHelper();
}

bool PlayerSupport::CanBeSetUp() const {
  return featureFlags->PlayerSupportEnabled() && !TrimWhitespace(profileTO->zendeskUserToken).empty();
}

void PlayerSupport::SetUpHelper() {
  if (!CanBeSetUp()) return;
  coroutineRunner->StartCoroutine(zendeskHelper->SetUp(
      {playerSupportRoosters.get(), &PlayerSupportRoosters::AddRoosters}, profileTO->zendeskUserToken));
}

bool PlayerSupport::IsEnabled() const { return CanBeSetUp() && zendeskHelper->IsEnabled(); }

void PlayerSupport::OpenSupportPanel(Callback<> onCloseCallback) {
  playerSupportRoosters->SetSubMenuSeen();
  zendeskHelper->SetInvisibleCustomFields(playerSupportAccountInfo->GetPlayerInfo());
  zendeskHelper->OpenSupportPanel(std::move(onCloseCallback));
}

void PlayerSupport::OpenHelpCenter() {
  zendeskHelper->SetInvisibleCustomFields(playerSupportAccountInfo->GetPlayerInfo());
  zendeskHelper->OpenHelpCenter();
}

int PlayerSupport::GetMainMenuCount() const { return playerSupportRoosters->GetMainMenuCount(); }
int PlayerSupport::GetSubMenuCount() const { return playerSupportRoosters->GetSubMenuCount(); }
void PlayerSupport::SetMainMenuSeen() { playerSupportRoosters->SetMainMenuSeen(); }

}  // namespace lumaro
