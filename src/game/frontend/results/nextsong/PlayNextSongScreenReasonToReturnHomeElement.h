#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class CampaignGachaBoxesSystem;
class IVexorTime;
}  // namespace lumaro::logic

namespace lumaro {

class DynamicContextImage;
class SwayText;

// Tells the player that a box on the home screen needs attention, and shows its picture. A box that can be opened comes
// before a box whose countdown can start.
class PlayNextSongScreenReasonToReturnHomeElement final : public Component {
 public:
  enum class eReason { NoReason, GachaBoxReadyToUnlock, GachaBoxReadyToOpen };
  struct ReasonToReturnVisualData {
    eReason Reason{};
    std::string Loc;
    std::string SpriteAsset;  // the id of a picture for boxes without one
    using Authored = Fields<void, &ReasonToReturnVisualData::Reason, &ReasonToReturnVisualData::Loc,
                            &ReasonToReturnVisualData::SpriteAsset>;
  };

  void Setup();
  bool HasReasonToReturnHome() const { return reasonToReturnHome.Reason != eReason::NoReason; }

 private:
  struct ReasonToReturnData {
    eReason Reason = eReason::NoReason;
    Ptr<assets::EngineAsset> ImageEngineAsset;  // can be null
  };
  ReasonToReturnData GetReasonToReturn() const;
  void SetupReasonUI();

  Inject<assets::AssetsConfig> assetsConfig;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::IVexorTime> time;

  Ref<SwayText> reasonText;
  Ref<DynamicContextImage> reasonImage;
  std::vector<ReasonToReturnVisualData> reasonVisualData;
  ReasonToReturnData reasonToReturnHome;

 public:
  using Self = PlayNextSongScreenReasonToReturnHomeElement;
  using Authored = Fields<Component, &Self::reasonText, &Self::reasonImage, &Self::reasonVisualData>;
};

}  // namespace lumaro
