#pragma once
#include "game/frontend/profile/customisations/CosmeticElements.h"
#include "model/liveopstrackskinconfig.fwd.h"

namespace lumaro::logic {
class CosmeticCollection;
class UserTrackSkins;
}  // namespace lumaro::logic

namespace lumaro {

class Face;

// The section of track skins: a group for each genre that may have a skin of its own, or one for all songs. A tap shows
// the skin large, whether it is owned or not.
class ProfileScreenTrackSkinsUI final : public CosmeticElements {
 private:
  logic::CosmeticCollection& Collection() override;
  std::vector<Group> Groups() override;
  void Dress(CosmeticElement& element, Id id, Id genre) override;
  void DressHeader(SceneObject& header, Id genre, bool isFirst) override;
  bool IsChosen(Id id, Id genre) override;
  void Choose(Id id, Id genre) override;
  void OnLockedTapped(Id id, Id genre) override { Choose(id, genre); }
  bool CleansUp() const override;

  bool ShowWhatOpensSkins();  // false: it is nothing that can be told, and so there is nothing to look forward to
  Group GroupOf(const config::SongGenreTemplate* genre);

  Inject<liveopstrackskinconfig::LiveOpsTrackSkinConfig> liveOpsTrackSkinConfig;
  Inject<logic::UserTrackSkins> userTrackSkins;

  Ref<SceneObject> trackSkinNotUnlockedYet;
  Ref<Face> starCountLbl;

 public:
  using Authored = Fields<CosmeticElements, &ProfileScreenTrackSkinsUI::trackSkinNotUnlockedYet,
                          &ProfileScreenTrackSkinsUI::starCountLbl>;
};

}  // namespace lumaro
