#include "game/devtools/qa/cheats/CheatEntries.h"

#include "game/services/cheats/ICheatUtils.h"
#include "game/services/news/LiveopsNewsRoosters.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr int kUsual = -1;  // the cheat then uses its default number of songs or stars

void CheatEntries::OnInjected() {
  AddMenu("Cheats/Skip the tutorial",
          {this, [this] { Run(cheatUtils->SkipTutorialCoroutine(/*unlockSongs=*/true, kUsual, kUsual)); }});
  AddMenu("Cheats/Skip the tutorial and go home",
          {this, [this] { Run(cheatUtils->SkipTutorialThenMainMenuCoroutine(/*unlockSongs=*/true, kUsual, kUsual)); }});
  AddMenu("Cheats/Send all to the server", {this, [this] { Run(cheatUtils->FlushAuditsAndRpcs()); }});
  AddMenu("Cheats/Collect the star road's rewards", {this, [this] { cheatUtils->CollectJourneyRewards(); }});
  AddMenu("Cheats/Next spin is a grand prize", {this, [this] { cheatUtils->SetNextSpinAsGrandPrize(); }});
  AddMenu("Cheats/All news are new", {this, [this] { newsRoosters->ClearAllSeenRoosters(); }});
  static constexpr struct {
    const char* name;
    int minutes;
  } kSkips[] = {{"10 minutes", 10}, {"1 hour", 60}, {"1 day", 1440}, {"7 days", 10080}};
  for (const auto& skip : kSkips)
    AddMenu(Concat("Cheats/Skip time/", skip.name),
            {this, [this, minutes = skip.minutes] { cheatUtils->SkipTime(minutes); }});
  AddSongCheats();
  AddGenres();
  AddBoxes();
}

void CheatEntries::AddSongCheats() {
  AddMenu("Cheats/Songs/Unlock all", {this, [this] { cheatUtils->UnlockAllSongs(/*exclusions=*/false); }});
  AddMenu(
      "Cheats/Songs/Unlock all up to this venue", {this, [this] { cheatUtils->UnlockAllSongs(/*exclusions=*/true); }});
  AddMenu("Cheats/Songs/Unlock 5 of this venue", {this, [this] { cheatUtils->UnlockCampaignSet(5); }});
  AddMenu("Cheats/Songs/Unlock all but 3", {this, [this] { Run(cheatUtils->NearEndOfCampaignCoroutine(3)); }});
  AddMenu("Cheats/Deluxe/Open the feature", {this, [this] { cheatUtils->DeluxeUnlockFeature(); }});
  AddMenu("Cheats/Deluxe/Grades for 5 songs", {this, [this] { cheatUtils->DeluxeGetGradesForSongs(5); }});
  AddMenu("Cheats/Deluxe/Usual versions of 5 songs",
          {this, [this] { cheatUtils->DeluxeGetNormalVersionsOfDeluxeSongs(5); }});
}

void CheatEntries::AddGenres() {
  for (const config::SongGenreTemplate& genre : gameConfig->SongGenres)
    AddMenu(Concat("Cheats/Songs/Unlock a genre/", genre.idLabel),
            {this, [this, id = genre.id] { cheatUtils->UnlockAllSongsOfGenre(id, /*availableOnly=*/false); }});
}

void CheatEntries::AddBoxes() {
  AddMenu("Cheats/Boxes/1,000 coins", {this, [this] { cheatUtils->GiveCurrencyForCampaignBox(1000); }});
  AddMenu("Cheats/Boxes/10 cards from each case", {this, [this] { cheatUtils->SetCardCaseForceAmount(10); }});
  AddMenu("Cheats/Boxes/Usual cards from each case", {this, [this] { cheatUtils->SetCardCaseForceAmount(0); }});
  for (const config::GachaBoxTemplate& box : gameConfig->GachaBoxTemplates)
    AddMenu(Concat("Cheats/Boxes/Fill all slots/", box.idLabel),
            {this, [this, id = static_cast<int>(box.id)] { cheatUtils->ForceGachaBoxes(id, /*amount=*/4); }});
}

}  // namespace lumaro
