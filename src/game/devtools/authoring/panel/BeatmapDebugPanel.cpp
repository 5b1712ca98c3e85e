#include "game/devtools/authoring/panel/BeatmapDebugPanel.h"

#include "game/config/DeveloperSettings.h"
#include "game/devtools/authoring/panel/BeatmapDebug.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

void BeatmapDebugPanel::Open() {
  // A song that is restarted calls Open again while the panel is still there.
  if (isWanted || developerSettings->DebugSettings_BeatmapDeviceRecord.Value() || !gameConfig->BeatmapConfig) return;
  isWanted = true;
  engineFactory->InstantiateUIScreen<BeatmapDebug>(
      gameConfig->BeatmapConfig->BeatmapDebugCanvas(), engineFactory->TutorialLayer(),
      {this, &BeatmapDebugPanel::OnCreated});
}

void BeatmapDebugPanel::OnCreated(BeatmapDebug* created) {
  if (!created) return;
  if (!isWanted) return Destroy(created->Owner());  // the song ended while the panel was loading
  beatmapDebug = created;
  created->Enter();
}

void BeatmapDebugPanel::Close() {
  isWanted = false;
  if (beatmapDebug) Destroy(beatmapDebug->Owner());
  beatmapDebug = nullptr;
}

}  // namespace lumaro
