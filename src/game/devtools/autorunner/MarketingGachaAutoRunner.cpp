#include "game/devtools/autorunner/MarketingGachaAutoRunner.h"

#include "game/app/logging/GameLogging.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

// Hides the console and the performance monitor, because they would be visible in the film.
void MarketingGachaAutoRunner::StartTest(const RunningSettings& settings) {
  Stop();
  gameLogging->HideConsoleOnError();
  performanceMonitor->Hide();
  ForceGachaBox(settings);
  watching = {.atEachStep = 10, .afterBox = 3};
  Start();
}

void MarketingGachaAutoRunner::ForceGachaBox(const RunningSettings& settings) {
  auto audit = New<vantor::commands::Cheat_VexorAudit>(Resolve<config::GameConfig>()->Root());
  audit->cheat = vantor::commands::CheatType::ForceGachaBox;
  audit->value1 = settings.GachaBoxId;
  audit->value2 = settings.BeatmapId;
  Resolve<logic::VexorLegacyClient>()->Execute(audit);
}

}  // namespace lumaro
