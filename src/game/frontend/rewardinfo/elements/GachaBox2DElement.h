#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class DynamicContextImage;

// A closed box, drawn as a picture. Template: Managed/boxes/Box.
class GachaBox2DElement final : public UIElement {
 public:
  void Setup(const vantor::model::GachaBoxTO& gachaBox);
  // `beatmap` is the song that is known to be in the box. It can be null.
  void Setup(const config::GachaBoxTemplate& gachaBoxTemplate, const config::BeatmapTemplate* beatmap = nullptr);
  const vantor::model::GachaBoxTO* GachaBox() const { return shownBox.get(); }
  RectTransform* FlyToTarget() const;

  // Each can be null.
  Ref<BaseChainStep> OpenAnimation, CloseAnimation;
  Ref<FlowMotion> OnRecordCollectedAnimation;

 private:
  Ref<DynamicContextImage> recordBoxImage;

  Ptr<vantor::model::GachaBoxTO> shownBox;

 public:
  using Authored = Fields<UIElement, &GachaBox2DElement::recordBoxImage, &GachaBox2DElement::OpenAnimation,
                          &GachaBox2DElement::CloseAnimation, &GachaBox2DElement::OnRecordCollectedAnimation>;
};

}  // namespace lumaro
