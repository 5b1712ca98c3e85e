#include "game/frontend/rewards/boxes/FeaturedSongOpener.h"

#include "core/tasks/Completes.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/beatmaps.h"

namespace lumaro {

Task<> FeaturedSongOpener::ShowOpenFor(
    std::vector<Ptr<config::BeatmapTemplate>> beatmaps, bool forceUnlockInteractions, bool gotoMainMenu) {
  for (const Ptr<config::BeatmapTemplate>& beatmap : beatmaps) {
    if (!beatmap) continue;  // the song has been removed from the game
    const Ref<SongUnlockedDialog> dialog = co_await screenManager->GetScreen<SongUnlockedDialog>();
    if (!dialog) co_return;
    Completion<> closed;
    dialog->Setup(beatmap, Completes(closed), forceUnlockInteractions);
    dialog->Enter({this, [this, dialog, gotoMainMenu] {
                     dialog->TriggerPlaySongScreenCollectedAnimation();
                     if (gotoMainMenu) mainMenuController->ShowHomeSilently();
                   }});
    co_await closed;
  }
}

}  // namespace lumaro
