#include "game/text/SwayText3D.h"

#include "engine/render/Display.h"
#include "engine/render/Mesh.h"
#include "engine/ui/Font.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace lumaro {

static constexpr float kPixelsPerUnit = 200;  // letters are drawn at this resolution, which suits a phone's screen

void SwayText3D::SetLoc(std::string_view tranId, const std::string& fallback) {
  SetLoc(tranId);
  SetText(Lang::Tran(LocalisedKey(), fallback));
}

void SwayText3D::SetFontSize(float fontSize) { SetSize(fontSize / 10 * kPixelsPerUnit); }

void SwayText3D::OnCreated() {
  SwayText::OnCreated();
  if (As<RectTransform>(Placement())) return;
  As<RectTransform>(Owner()->AddComponent<RectTransform>())->SetSizeDelta({});
  SetWraps(false);
}

void SwayText3D::OnLateUpdate() {
  static const PropertyId kPicture = Property("_MainTex"), kColor = Property("_Color");
  if (Text() != shown.text || Typeface() != shown.font || Size() != shown.size ||
      GlyphAtlas::Current().Generation() != shown.atlasGeneration)
    BuildMesh();
  if (Display::Current()) block.Set(kPicture, MainTexture());  // the letters are painted only for this
  block.Set(kColor, Tint());
  GetComponent<MeshRenderer>()->SetPropertyBlock(block);
}

// The letters are white. The tint is set on the renderer, so that another tint needs no new mesh.
void SwayText3D::BuildMesh() {
  shown = {Text(), Typeface(), Size(), GlyphAtlas::Current().Generation()};
  MeshBuilder letters;
  PopulateMesh(letters);
  for (MeshBuilder::Vertex& vertex : letters.vertices) {
    vertex.position = vertex.position * (1 / kPixelsPerUnit);
    vertex.color = {1, 1, 1, 1};
  }
  auto* holder = GetComponent<MeshHolder>();
  if (!holder->SharedMesh()) holder->SetOwnMesh(Mesh::Create("Text"));
  letters.Fill(*holder->OwnMesh());
}

}  // namespace lumaro
