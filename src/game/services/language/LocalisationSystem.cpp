#include "game/services/language/LocalisationSystem.h"

#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/DeviceSettings.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/text/LocalisedFonts.h"
#include "game/text/SwayText.h"
#include "game/ui/loading/LoadingScreenController.h"

namespace lumaro {

// The language changes with a restart, which needs the server. If that is away, the language changes with the next one.
void LocalisationSystem::SetNewLanguage(const std::string& languageId, bool showLoadingScreen) {
  deviceSettings->NextLanguageAfterRestart.SetValue(languageId);
  if (analytics) analytics->TrackEvent(DynamicEvent("user.properties").Add("player_language", languageId));
  Logger::LogCh("Localisation", Concat("Setting language: ", languageId));
  auto* connection =
      SessionContext::Exists() ? SessionContext::CurrentContainer()->Resolve<ConnectionNotice>() : nullptr;
  if (connection && !connection->CanAskServer()) return;
  coroutineRunner->StartCoroutine(FlushAndRestartTask(showLoadingScreen));
}

Task<> LocalisationSystem::FlushAndRestartTask(bool showLoadingScreen) {
  if (showLoadingScreen && loadingScreen) co_await loadingScreen->ShowCoroutine(LoadingScreenType::Default);
  Ref<CommsBootstrap> comms =
      SessionContext::Exists() ? SessionContext::CurrentContainer()->Resolve<CommsBootstrap>() : nullptr;
  if (comms && analytics) analytics->Flush();
  if (!comms || co_await comms->SendAll()) co_return restartDispatcher->Dispatch({});
  SessionContext::CurrentContainer()->Resolve<ConnectionNotice>()->CanAskServer();  // tells the player
  if (showLoadingScreen && loadingScreen) co_await loadingScreen->HideCoroutine();
}

void LocalisationSystem::OnBeforeCMSDownload() {
  const std::string chosen = deviceSettings->NextLanguageAfterRestart.Value();
  if (chosen.empty()) return;
  Lang::SetLanguage(chosen);
  deviceSettings->NextLanguageAfterRestart.SetValue({});
}

Task<> LocalisationSystem::Initialise() {
  co_await localisedFonts->ReinitialiseForSession(Lang::Language());
  if (std::exchange(activeLanguage, Lang::Language()) != Lang::Language()) localisationChangedEvent->Dispatch({});
}

void LocalisationSystem::ResetForRestart() { localisedFonts->ResetForRestart(); }

}  // namespace lumaro
