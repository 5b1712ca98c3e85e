#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"

#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/campaign.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/milestones.h"
#include "model/config/scoring.h"
#include "model/config/tracks.h"

namespace lumaro {

SwayLangTranslator& DeluxeBeatmapsClient::GetUnlockText() const {
  SwayLangTranslator& text = SwayLang::GetTranslator("song-collection-deluxe-unlocks-info");
  // A text may contain the grade by name, or as a picture: <sprite=[sprite]>.
  if (const config::Grade* grade = deluxeBeatmaps->GradeToAddSongToBox())
    text.Bind("sprite", grade->richTextSpriteIndex).Bind("grade", grade->nameLoc());
  return text;
}

std::string DeluxeBeatmapsClient::GetFeatureUnlockText() const {
  const config::DeluxeModeSettings* settings = gameConfig->DeluxeModeSettings.get();
  const config::StarMilestoneTemplate* milestone = settings ? settings->FeatureUnlocksAtStarMilestone() : nullptr;
  const config::VenueTemplate* venue = logic::UserStarMilestones::VenueOf(milestone);
  if (!venue) return Lang::Tran("songs-coming-soon");
  return SwayLang::GetTranslator("deluxe-feature-unlocks-at")
      .Bind("rank", venue->badge() ? Concat(venue->badge()->BadgeNumber) : venue->idLabel)
      .Bind("name", venue->nameLoc())
      .ToString();
}

}  // namespace lumaro
