#include "game/devtools/autorunner/AutoRunnerFeature.h"
#include "game/devtools/autorunner/MarketingGachaAutoRunner.h"
#include "game/devtools/autorunner/MarketingGachaSelectDialog.h"
#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"
#include "game/devtools/autorunner/ObjectFinderUtils.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/FrontendStateData.h"

namespace lumaro {

namespace {

class MarketingEntries final : public MenuEntries {
  void OnInjected() override {
    AddMenu("Marketing/Open a box", {this, &MarketingEntries::ChooseBox});
    AddMenu("Marketing/Languages", {this, &MarketingEntries::ChooseLanguages});
    AddMenu("dev/Find", {this, &MarketingEntries::Find});
  }

  template <class Dialog> bool IsOpen() const {
    return screenManager->HasScreensCurrentlyLoading() ||
           std::ranges::any_of(
               FindComponents<Dialog>(), [](Dialog* dialog) { return dialog->State() != ScreenState::Inactive; });
  }

  // The box contains the song that is selected on the home screen, unless the player already owns it.
  void ChooseBox() {
    HideConsole();
    if (IsOpen<MarketingGachaSelectDialog>()) return;
    screenManager->RequestScreen<MarketingGachaSelectDialog>(
        {this, [this](MarketingGachaSelectDialog* dialog) {
           if (!dialog) return;
           config::BeatmapTemplate* song = frontendState->SelectedBeatmap();
           dialog->SetUp(userBeatmaps->IsOwned(song) ? nullptr : song);
           dialog->SelectedGacha = {this, &MarketingEntries::Open};
           dialog->Enter();
         }});
  }
  void Open(int gachaBoxId, int beatmapId) { runner->StartTest({.GachaBoxId = gachaBoxId, .BeatmapId = beatmapId}); }

  void ChooseLanguages() {
    HideConsole();
    if (!IsOpen<MarketingLanguageSelectDialog>()) screenManager->RequestDialog<MarketingLanguageSelectDialog>();
  }

  // Logs the objects with the path that is typed into the console's search field.
  void Find() {
    const std::string path = OVConsole::Exists() ? (*OVConsole::instance)->State().SearchTerm : "";
    std::string names;
    for (Component* component : ObjectFinderUtils::GetComponents<Transform>(path))
      names += Concat("\n", component->Name(), component->ActiveInHierarchy() ? "" : " (off)");
    Logger::LogCh("ObjectFinder", Concat("'", path, "' names", names.empty() ? " nothing" : names));
  }

  Inject<ScreenManager> screenManager;
  Inject<logic::FrontendStateData> frontendState;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<MarketingGachaAutoRunner> runner;
};

}  // namespace

void AutoRunnerFeature::BindSession(DiContainer& session) { session.Bind<MarketingEntries>(); }

}  // namespace lumaro
