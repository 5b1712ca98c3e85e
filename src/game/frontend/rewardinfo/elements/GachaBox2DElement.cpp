#include "game/frontend/rewardinfo/elements/GachaBox2DElement.h"

#include "data/ProtoInput.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/ui/images/ContextImages.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

void GachaBox2DElement::Setup(const vantor::model::GachaBoxTO& gachaBox) {
  shownBox = DeepCopy(gachaBox);
  recordBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(gachaBox)});
}

void GachaBox2DElement::Setup(const config::GachaBoxTemplate& gachaBoxTemplate,
                              const config::BeatmapTemplate* beatmap) {
  auto box = New<vantor::model::GachaBoxTO>(gachaBoxTemplate.Root());
  box->box_id = gachaBoxTemplate.id;
  box->beatmapSelection = New<vantor::model::BeatmapSelectionTO>(gachaBoxTemplate.Root());
  if (beatmap) box->beatmapSelection->beatmaps_id.push_back(beatmap->id);
  shownBox = box;
  recordBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(gachaBoxTemplate)});
}

RectTransform* GachaBox2DElement::FlyToTarget() const { return As<RectTransform>(recordBoxImage->Placement()); }

}  // namespace lumaro
