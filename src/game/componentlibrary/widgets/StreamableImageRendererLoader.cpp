#include "game/componentlibrary/widgets/StreamableImageRendererLoader.h"

#include "engine/render/Renderer.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

void StreamableImageRendererLoader::OnCreated() {
  if (!renderer) return;
  if (!HasStartedLoading()) renderer->SetEnabled(false);
  scale = renderer->Placement()->LocalScale();
}

bool StreamableImageRendererLoader::Show(const Ref<Texture2D>& texture) {
  static const PropertyId albedo = Property("_albedo"), place = Property("_albedo_ST");
  if (!renderer) return false;
  renderer->SetEnabled(bool(texture));
  if (!texture) return true;
  const Rect part = UVRect(*Picture());
  PropertyBlock values;
  renderer->GetPropertyBlock(values);
  values.Set(albedo, Ref<Texture>(texture));
  values.Set(place, Vec4{part.width, part.height, part.x, part.y});
  renderer->SetPropertyBlock(values);
  renderer->Placement()->SetLocalScale({part.width * scale.x, part.height * scale.y, scale.z});
  return true;
}

}  // namespace lumaro
