#include "game/frontend/boxes/GachaBox2DElement.h"

#include "game/frontend/boxes/GachaBoxExtensions.h"
#include "game/ui/images/ContextImages.h"

namespace lumaro {

void GachaBox2DElement::Setup(const logic::model::GachaBoxTO& gachaBox) {
  recordBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(gachaBox)});
}

void GachaBox2DElement::Setup(const config::GachaBoxTemplate& gachaBoxTemplate) {
  recordBoxImage->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(gachaBoxTemplate)});
}

RectTransform* GachaBox2DElement::FlyToTarget() const { return As<RectTransform>(recordBoxImage->Placement()); }

}  // namespace lumaro
