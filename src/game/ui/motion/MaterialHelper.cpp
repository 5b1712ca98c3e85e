#include "game/ui/motion/MaterialHelper.h"

#include "core/math/With.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace lumaro {

MaterialHelper::MaterialHelper(SceneObject& target)
    : canvasGroup(target.GetComponent<CanvasGroup>()),
      graphic(target.GetComponent<Graphic>()),
      image(As<Image>(graphic)),
      renderer(graphic ? nullptr : target.GetComponent<Renderer>()),
      spriteRenderer(As<SpriteRenderer>(renderer)),
      materialGetter(target.GetComponent<IMaterialGetter>()) {}

Ref<Material> MaterialHelper::ColoredMaterial() const {
  return renderer ? renderer->OwnMaterial() : materialGetter ? materialGetter->GetMaterial() : nullptr;
}

float MaterialHelper::Alpha() const { return canvasGroup ? canvasGroup->Alpha() : HasColor() ? Color().a : 0; }

void MaterialHelper::SetAlpha(float alpha) {
  if (canvasGroup) canvasGroup->SetAlpha(alpha);
  else SetColor(WithA(Color(), alpha));
}

core::Color MaterialHelper::Color() const {
  if (graphic) return graphic->Tint();
  if (spriteRenderer) return spriteRenderer->tint;
  const Ref<Material> material = ColoredMaterial();
  return material ? material->Color() : core::Color();
}

void MaterialHelper::SetColor(core::Color color) {
  if (graphic) graphic->SetTint(color);
  else if (spriteRenderer) spriteRenderer->tint = color;
  else if (const Ref<Material> material = ColoredMaterial()) material->SetColor(color);
}

float MaterialHelper::FillAmount() const { return image ? image->FillAmount() : 0; }
void MaterialHelper::SetFillAmount(float amount) {
  if (image) image->SetFillAmount(amount);
}

bool MaterialHelper::HasValidColorMaterial() const {
  if (!renderer || spriteRenderer) return true;
  const Ref<Material> material = renderer->SharedMaterial();
  return material && material->HasProperty(Property("_Color"));
}

namespace {
struct OwnMaterial {
  Ref<Graphic> graphic;
  Ref<Material> material;
};
Static<std::vector<OwnMaterial>> ownMaterials;

// Returns the graphic's own copy of its material. All callers share this copy.
Ref<Material> OwnMaterialOf(const Ref<Graphic>& graphic) {
  auto present = std::ranges::find_if(*ownMaterials, [&](const OwnMaterial& each) { return each.graphic == graphic; });
  if (present != ownMaterials->end()) return present->material;
  const Ref<Material> shared = graphic->MaterialForRendering();
  if (!shared) return nullptr;
  std::erase_if(*ownMaterials, [](const OwnMaterial& each) { return !each.graphic; });
  const Ref<Material> own = Material::Copy(*shared);
  ownMaterials->push_back({graphic, own});
  graphic->SetDrawMaterial(own);
  return own;
}
}  // namespace

Ref<Material> MaterialHelper::GetMaterial(bool createInstance) {
  if (createInstance && graphic) return OwnMaterialOf(graphic);
  if (materialGetter) return materialGetter->GetMaterial();
  if (graphic) return graphic->MaterialForRendering();
  if (!renderer) return nullptr;
  return createInstance ? renderer->OwnMaterial() : renderer->SharedMaterial();
}

}  // namespace lumaro
