#include "game/robot/careless/LookLog.h"

#include "core/text/Utf16.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Fingerprint.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/robot/careless/Sight.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

namespace {

constexpr float kSteps = 64;  // of a colour or a unit of length; smaller differences cannot be seen

// Two pictures with the same name and size count as equal. The size of the letters' picture depends on what was shown
// before.
void AddPicture(Fingerprint& look, const Texture* picture) {
  if (!picture || picture == GlyphAtlas::Current().Picture().get()) return;
  look.Add(std::array{StringHash32(picture->Name()), picture->Width(), picture->Height()});
}

template <class... Numbers> void AddNumbers(Fingerprint& look, Numbers... numbers) {
  (look.Add(std::lround(numbers * kSteps)), ...);
}
void AddValue(Fingerprint& look, float value) { AddNumbers(look, value); }
void AddValue(Fingerprint& look, int value) { look.Add(value); }
void AddValue(Fingerprint& look, const Vec4& value) { AddNumbers(look, value.x, value.y, value.z, value.w); }
void AddValue(Fingerprint& look, const Color& value) { AddNumbers(look, value.r, value.g, value.b, value.a); }
void AddValue(Fingerprint&, const Matrix&) {}
void AddValue(Fingerprint& look, const Ref<Texture>& value) { AddPicture(look, value.get()); }
void AddValue(Fingerprint& look, const std::vector<Vec4>& values) {
  for (const Vec4& value : values) AddValue(look, value);
}

void AddMaterial(Fingerprint& look, const Material* material, const PropertyBlock* block) {
  if (!material || !material->program) return;
  look.Add(StringHash32(material->program->Source().name));
  for (const Shader::Property& property : material->program->Properties()) {
    const ValueSet::Value* value = block ? block->Find(property.id) : nullptr;
    if (!value) value = material->values.Find(property.id);
    if (value) std::visit([&look](const auto& each) { AddValue(look, each); }, *value);
  }
}

void AddItem(Fingerprint& look, const DrawItem& item) {
  for (const Vec3& vertex : item.mesh->Vertices()) {
    const Vec3 place = item.placement.Point(vertex);
    AddNumbers(look, place.x, place.y, place.z);
  }
  for (const Color& color : item.mesh->Colors()) AddValue(look, color);
  AddPicture(look, item.texture);
  AddMaterial(look, item.material, item.block);
}

// Returns nullopt if no camera draws it.
std::optional<std::uint64_t> LookOf(Renderer& renderer) {
  std::optional<Fingerprint> look;
  for (const Camera* camera : Camera::All()) {
    if ((camera->cullingMask >> renderer.Owner()->layer & 1) == 0) continue;
    DrawList list;
    list.Begin(camera);
    renderer.AddTo(list);
    list.Sort();
    list.InOrder([&look](const DrawItem& item) {
      if (!look) look.emplace();
      AddItem(*look, item);
    });
  }
  return look ? std::optional(look->Value()) : std::nullopt;
}

}  // namespace

LookLog::LookLog(const std::string& name) {
  if (name.empty()) return;
  file.open(name);
  if (!file) throw Error(Concat("Cannot write ", name));
}

void LookLog::Add(const std::string& moment) {
  if (!file.is_open() || !known.insert(moment).second) return;
  file << moment << '\n';
  std::map<std::string, int> ofPath;
  const auto write = [&](const Component& piece, std::uint64_t look) {
    const std::string path = Surroundings::PathInScreen(*piece.Placement());
    file << path << ' ' << ++ofPath[path] << '\t' << std::hex << look << std::dec << '\n';
  };
  for (Graphic* graphic : FindComponents<Graphic>())
    if (const auto seen = graphic->ActiveAndEnabled() ? LookOf(*graphic) : std::nullopt) {
      Fingerprint look;
      look.Add(*seen);
      AddPicture(look, graphic->MainTexture().get());
      AddMaterial(look, graphic->DrawMaterial().get(), /*block=*/nullptr);
      write(*graphic, look.Value());
    }
  for (Renderer* renderer : FindComponents<Renderer>())
    if (const auto look = renderer->ActiveAndEnabled() ? LookOf(*renderer) : std::nullopt) write(*renderer, *look);
  file.flush();  // a game that crashes later leaves the rest
}

}  // namespace lumaro
