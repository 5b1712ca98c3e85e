/*
 * Declares components that dress a scene and the settings they are authored with. Three of them
 * act by themselves when their object is created or started: they tint it, switch objects by
 * platform or show a name. The particle, edge, replacement and billboard components hold data and
 * have no methods. PriorityCompare is the one piece of logic here that works on the particle data.
 * Each component names its authored fields in its Authored list, so a new setting has to be added
 * there as well as declared.
 */
#pragma once
#include "core/storage/PrefsStorage.h"
#include "engine/render/Gradient.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Texture.h"
#include "game/text/SwayText3D.h"

namespace lumaro {

// A list of colours as a component of its own, so that many AutoTint components can refer to the
// same one and an edit reaches them all.
class TintPalette final : public Component {
 public:
  // Each entry has the same chance, so a colour that is listed twice is picked twice as often.
  std::vector<Color> palette;
  using Authored = Fields<Component, &TintPalette::palette>;
};

// Gives its object a random colour from a palette, for example so that the stones of a field look different.
class AutoTint final : public Component {
 public:
  // Without a palette, or with an empty one, the object keeps its colour.
  Ref<TintPalette> palette;
  // Has to name a colour property of the renderer's material, because the picked colour is stored
  // under this name.
  std::string materialProperty = "_Color";
  void OnStarted() override;
  using Authored = Fields<Component, &AutoTint::palette, &AutoTint::materialProperty>;
};

// Activates objects that only one kind of phone shows.
class PlatformSpecificEnv final : public Component {
 public:
  enum class PlatformSpecifier { iOS, Android };
  PlatformSpecifier editorPreviewPlatform{};  // the kind that a computer uses
  // OnCreated sets both lists, one active and the other inactive, so whatever state the objects
  // were saved in does not matter. An object in both lists ends up as AndroidOnly says, since that
  // list is set last.
  std::vector<Ref<SceneObject>> iosOnly, AndroidOnly;
  void OnCreated() override;

 private:
  // Worked out anew in OnCreated and therefore left out of Authored.
  bool isAndroid = false;

 public:
  using Self = PlatformSpecificEnv;
  using Authored = Fields<Component, &Self::editorPreviewPlatform, &Self::iosOnly, &Self::AndroidOnly>;
};

// Shows the player's name in the scene.
class NameText final : public Component {
 public:
  using Needs = SwayText3D;
  // OnStarted overwrites this with the stored name, so an authored value does not reach the text.
  std::string nameText;
  // Uses the SwayText3D without a null check and so relies on Needs above.
  void OnStarted() override;
  using Authored = Fields<Component, &NameText::nameText>;

 private:
  Inject<IPrefsStorage> prefs;
};

// The following components only store settings of the artists' own tools.

enum class StaticPartColorMode { Gradient, SingleColor };
// The first value of this enum, and of the two below, is the default of the StaticParticles field
// that is initialised with empty braces. Putting another value first would change that default.
enum class StaticPartiGradMode { Random, Positional };
enum class StaticPartiShapeMode { Point, Box, Circle, Sphere, HemiSphere };
enum class StaticPartSortMode { None, FromPivot, ToPivot, RefPoint };

// Settings and stored results of one group of particles. All fields are in Authored, including
// those that look like working state, such as positions and storedRandom, so removing one changes
// the authored data.
class StaticParticles final : public Component {
 public:
  std::vector<Ref<engine::Mesh>> sourceMeshes;
  Ref<engine::Material> material;
  Ref<Texture> worldSpaceMask;
  float maskScale = 0.1f;
  bool processForCamerafacing = true;
  // PriorityCompare sorts by this, lower values first. Negative values are fine, and groups with
  // the same value have no order between them.
  int priority = 0;
  bool inheritScale = true;
  float scaleBase = 1, scaleRange = 0;
  Vec3 rotation;
  Vec2 rotateMinMax;
  // Set explicitly, because empty braces would choose Gradient. Together with singleCol the
  // default is plain opaque white.
  StaticPartColorMode colorMode = StaticPartColorMode::SingleColor;
  Color singleCol{1, 1, 1, 1};
  Gradient color;
  StaticPartiGradMode colorGradMode{};
  bool colorFromLightProbes = false, colorFromGround = false, alphaFromGround = false;
  float pushToCamera = 0;
  int count = 1;
  StaticPartiShapeMode emissionShape{};
  float shapeSizeJitter = 0;
  Vec3 boxSize{1, 1, 1};
  float roundSize = 1, volumeToHull = 0, circleRange = 360, circleHeightOffset = 0;
  bool applyMotionMasks = true;
  float maxMovement = 1, maxColorFade = 0;
  StaticPartSortMode sortMode{};
  Vec3 sortingRefPoint;
  bool keepRandomSeed = false, generate = false;
  std::vector<Vec3> positions;
  int srcCount = 0;
  Vec3 lastScale;
  std::uint32_t storedRandom = 0;
  Ref<MeshHolder> filter;
  Ref<MeshRenderer> rend;
  Vec3 startPos, startScale;
  float maskScaleMod = 0, relativeSize = 0;
  Color nullColor{0, 0, 0, 0};

  using Self = StaticParticles;
  using Authored = Fields<
      Component, &Self::sourceMeshes, &Self::material, &Self::worldSpaceMask, &Self::maskScale,
      &Self::processForCamerafacing, &Self::priority, &Self::inheritScale, &Self::scaleBase, &Self::scaleRange,
      &Self::rotation, &Self::rotateMinMax, &Self::colorMode, &Self::singleCol, &Self::color, &Self::colorGradMode,
      &Self::colorFromLightProbes, &Self::colorFromGround, &Self::alphaFromGround, &Self::pushToCamera, &Self::count,
      &Self::emissionShape, &Self::shapeSizeJitter, &Self::boxSize, &Self::roundSize, &Self::volumeToHull,
      &Self::circleRange, &Self::circleHeightOffset, &Self::applyMotionMasks, &Self::maxMovement, &Self::maxColorFade,
      &Self::sortMode, &Self::sortingRefPoint, &Self::keepRandomSeed, &Self::generate, &Self::positions,
      &Self::srcCount, &Self::lastScale, &Self::storedRandom, &Self::filter, &Self::rend, &Self::startPos,
      &Self::startScale, &Self::maskScaleMod, &Self::relativeSize, &Self::nullColor>;
};

// Sorts by priority, lowest first. Null comes last.
struct PriorityCompare {
  // Returns -1, 0 or 1. Priorities 3 and 5 give -1, 5 and 3 give 1, and a null against 5 gives 1.
  static int Compare(const StaticParticles* x, const StaticParticles* y);
  // Lets the struct be passed to standard sorting. Equal priorities, and two nulls, are not less
  // than each other in either direction, as a sort requires; use a stable sort if their order has
  // to be kept.
  bool operator()(const Ref<StaticParticles>& x, const Ref<StaticParticles>& y) const {
    return Compare(x.get(), y.get()) < 0;
  }
};

// Its list has the element type that PriorityCompare takes, so it can be sorted with it directly;
// empty entries then gather at the end.
class StaticParticleCombiner final : public Component {
 public:
  std::vector<Ref<StaticParticles>> staticParticles;
  using Authored = Fields<Component, &StaticParticleCombiner::staticParticles>;
};

// Holds both the inputs, such as objectsToAdd and xyScale, and mesh data as plain lists. All of it
// is authored, so large meshes make large scene data.
class ObjectsOnEdges final : public Component {
 public:
  std::vector<Ref<SceneObject>> objectsToAdd;
  float xyScale = 1;
  bool combine = true, tagUnlit = true, hideSrc = false, doIt = false;
  Ref<engine::Mesh> srcMesh;
  std::vector<Vec3> verts;
  std::vector<int> triangles, edges;
  std::vector<float> meshLengths;
  Ref<SceneObject> container;
  Vec3 startPos;
  Quat startRot;
  Vec3 startScale;

  using Self = ObjectsOnEdges;
  using Authored =
      Fields<Component, &Self::objectsToAdd, &Self::xyScale, &Self::combine, &Self::tagUnlit, &Self::hideSrc,
             &Self::doIt, &Self::srcMesh, &Self::verts, &Self::triangles, &Self::edges, &Self::meshLengths,
             &Self::container, &Self::startPos, &Self::startRot, &Self::startScale>;
};

// Pairs a list of objects with a single replacer. The flag starts as false and has no effect by
// itself, as the component has no methods.
class ThingReplacer final : public Component {
 public:
  std::vector<Ref<SceneObject>> things;
  Ref<SceneObject> replacer;
  bool replaceThing = false;
  using Authored = Fields<Component, &ThingReplacer::things, &ThingReplacer::replacer, &ThingReplacer::replaceThing>;
};

class BillboardRotationGrp final : public Component {
 public:
  bool autoUpdate = false;
  Ref<engine::Transform> target;
  using Authored = Fields<Component, &BillboardRotationGrp::autoUpdate, &BillboardRotationGrp::target>;
};

}  // namespace lumaro
