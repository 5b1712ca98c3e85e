#include "game/frontend/profile/customisations/ProfileScreenTrackSkinsUI.h"

#include "engine/scene/SceneObject.h"
#include "game/frontend/profile/customisations/TrackSkinGenreElement.h"
#include "game/frontend/profile/customisations/TrackSkinName.h"
#include "game/frontend/profile/customisations/TrackSkinPicture.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"
#include "game/text/Lang.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/widgets/Face.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/requirements/SharedChain.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/requirements.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

logic::CosmeticCollection& ProfileScreenTrackSkinsUI::Collection() { return *userTrackSkins; }
bool ProfileScreenTrackSkinsUI::CleansUp() const { return featureFlags->CleanUpCustomisationSkins(); }

std::vector<CosmeticElements::Group> ProfileScreenTrackSkinsUI::Groups() {
  const auto& settings = liveOpsTrackSkinConfig->TrackSkinSettings;
  const bool isLocked = !userTrackSkins->IsTrackSkinFeatureUnlocked();
  trackSkinNotUnlockedYet->SetActive(isLocked);
  if (!settings || (isLocked && !ShowWhatOpensSkins())) return {};
  if (settings->genres_id.empty()) return {GroupOf(nullptr)};
  std::vector<Group> groups;
  for (const config::SongGenreTemplate* genre : settings->genres())
    if (genre) groups.push_back(GroupOf(genre));
  return groups;
}

static const config::RequireStarMilestone* FindStarCondition(const config::RequirementTemplate* requirement) {
  for (const config::RequirementTemplate* each : logic::SharedChain(requirement))
    for (config::RequirementItem& item : each->requirements)
      if (auto* stars = As<config::RequireStarMilestone>(&item)) return stars;
  return nullptr;
}

bool ProfileScreenTrackSkinsUI::ShowWhatOpensSkins() {
  const config::RequireStarMilestone* condition =
      FindStarCondition(liveOpsTrackSkinConfig->TrackSkinSettings->unlockRequirement.get());
  int stars = 0;
  if (condition)
    stars = condition->starMilestone() ? condition->starMilestone()->starsRequired : condition->orExactStarCount;
  starCountLbl->SetText(stars < 1 ? "" : Lang::Number(stars).ToString());
  return condition;
}

CosmeticElements::Group ProfileScreenTrackSkinsUI::GroupOf(const config::SongGenreTemplate* genre) {
  const auto& settings = *liveOpsTrackSkinConfig->TrackSkinSettings;
  Group group{genre ? genre->id : 0, genre ? Lang::Tran(genre->displayStringLoc()) : Lang::Tran("trackskin-all-songs")};
  for (const LiveOpsTrackSkinTemplate* skin : userTrackSkins->GetTrackSkins(genre, /*ownedOnly=*/false))
    if (skin->id != settings.defaultPreviewSkin_id)
      group.items.insert(skin->id == settings.defaultSkin_id ? group.items.begin() : group.items.end(), skin->id);
  return group;
}

const Ref<Face>& ProfileScreenTrackSkinsUI::HeaderPrefabFor(Id genre) const {
  return genre == 0 && headerGlobalElementPrefab ? headerGlobalElementPrefab : CosmeticElements::HeaderPrefabFor(genre);
}

void ProfileScreenTrackSkinsUI::DressHeader(SceneObject& header, Id genre, bool isFirst) {
  header.GetComponent<ProfileScreenTrackSkinHeaderElement>()->SetGenre(gameConfig->SongGenres.ById(genre));
  if (isFirst) header.GetComponent<FtueUiElement>()->SetElementId("skins-top-header");
}

void ProfileScreenTrackSkinsUI::Dress(CosmeticElement& element, Id id, Id genre) {
  const LiveOpsTrackSkinTemplate& skin = *userTrackSkins->Content().ById(id);
  const bool isDefault = &skin == userTrackSkins->GetDefaultTrackSkinTemplate();
  element.GetComponentInChildren<TrackSkinGenreElement>(/*includeInactive=*/true)
      ->Setup(isDefault ? nullptr : gameConfig->SongGenres.ById(genre));
  element.GetComponent<Face>()->SetText(TrackSkinName(skin.name.empty() ? skin.idLabel : skin.name));
  element.GetComponentInChildren<TrackSkinPicture>()->ShowIcon(skin);
}

bool ProfileScreenTrackSkinsUI::IsChosen(Id id, Id genre) {
  const LiveOpsTrackSkinTemplate* selected =
      userTrackSkins->GetSelectedTrackSkinForGenre(gameConfig->SongGenres.ById(genre));
  return userTrackSkins->Content().ById(id) == (selected ? selected : userTrackSkins->GetDefaultTrackSkinTemplate());
}

void ProfileScreenTrackSkinsUI::Choose(Id id, Id genre) {
  TrackSkinPreviewDialog::Open(
      *screenManager, userTrackSkins->Content().ById(id), gameConfig->SongGenres.ById(genre),
      {this, [this] { UpdateSpawnedElements(); }});
}

}  // namespace lumaro
