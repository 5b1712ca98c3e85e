#pragma once
#include "game/frontend/profile/customisations/CosmeticElements.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro::logic {
class CosmeticCollection;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

class Face;

// The section of track skins. It has one group for each genre that can have its own skin, or one group for all songs. A
// tap opens a preview, even of skins that the player does not own.
class ProfileScreenTrackSkinsUI final : public CosmeticElements {
 private:
  logic::CosmeticCollection& Collection() override;
  std::vector<Group> Groups() override;
  void Dress(CosmeticElement& element, Id id, Id genre) override;
  const Ref<Face>& HeaderPrefabFor(Id genre) const override;
  void DressHeader(SceneObject& header, Id genre, bool isFirst) override;
  bool IsChosen(Id id, Id genre) override;
  void Choose(Id id, Id genre) override;
  void OnLockedTapped(Id id, Id genre) override { Choose(id, genre); }
  bool CleansUp() const override;

  bool ShowWhatOpensSkins();  // false: there is nothing to say about how to get skins
  Group GroupOf(const config::SongGenreTemplate* genre);

  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> liveOpsTrackSkinConfig;
  Inject<logic::UserTrackSkins> userTrackSkins;

  Ref<SceneObject> trackSkinNotUnlockedYet;
  Ref<Face> starCountLbl;
  Ref<Face> headerGlobalElementPrefab;  // the header above the skins for all songs; null: headerPrefab

 public:
  using Authored =
      Fields<CosmeticElements, &ProfileScreenTrackSkinsUI::trackSkinNotUnlockedYet,
             &ProfileScreenTrackSkinsUI::starCountLbl, &ProfileScreenTrackSkinsUI::headerGlobalElementPrefab>;
};

}  // namespace lumaro
