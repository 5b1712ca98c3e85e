/*
 * Draws shafts of light in two ways. GodLightSource takes the shining layers away from the main
 * camera, lets a second camera draw them into a smaller picture and adds an effect to the main
 * camera that combines both pictures. The place where these shafts start travels through one
 * global shader value, which GodOrigin writes too, so the last writer decides. GodRaysImageEffect
 * needs no second camera: it filters the finished picture of its own camera through two temporary
 * pictures.
 */
#include "game/componentlibrary/lighting/LightShafts.h"

#include "engine/app/EngineLog.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"
#include "engine/render/Shader.h"
#include "game/componentlibrary/lighting/MainCamera.h"

namespace lumaro {

// The cast drops the fraction, and the lower limit keeps a picture from getting a side of zero:
// 540 * 0.3 gives 162, but 2 * 0.3 gives 0 and becomes 1.
static int ShareOf(int side, float share) { return std::max(1, static_cast<int>(static_cast<float>(side) * share)); }

static PropertyId GodOriginId() {
  static const PropertyId origin = Property("_GodOrigin");
  return origin;
}

static void PublishGodOrigin(Vec3 place) { Shader::Globals().Set(GodOriginId(), Vec4{place.x, place.y, place.z, 0}); }

void GodExtrusionCameraEffect::OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) {
  static const PropertyId picture = Property("_Dest"), centre = Property("_Center");
  material->values.Set(picture, Ref<Texture>(&source));
  if (const auto* camera = GetComponent<Camera>()) {
    const Vec4 origin = Shader::Globals().Get<Vec4>(GodOriginId());
    // The centre is computed anew for each picture, because it moves on the screen when the camera
    // moves, even if the origin stays. Pixels become shares of the picture: 270 of 540 gives 0.5.
    const Vec3 pixel = camera->WorldToScreenPoint({origin.x, origin.y, origin.z});
    material->values.Set(centre, Vec4{pixel.x / static_cast<float>(camera->PixelWidth()),
                                      pixel.y / static_cast<float>(camera->PixelHeight()), 0, 0});
  }
  // Each pass reads `godRT` again, not the result of the pass before, and all of them write to the
  // same destination.
  const int passes = material->program ? material->program->Source().PassCount() : 1;
  for (int pass = 0; pass < passes; ++pass) Graphics::Copy(godRT, destination, material, pass);
}

void GodLightSource::OnStarted() {
  // Begin() first runs from here. OnEnabled() does nothing until this flag is set, so a first
  // enabling before the start cannot create a second set of camera and effect.
  hasStarted = true;
  Begin();
}

void GodLightSource::OnEnabled() {
  if (hasStarted) Begin();
}

void GodLightSource::Begin() {
  InitCamera();
  GenGodCam();
  PublishOrigin();
}

void GodLightSource::InitCamera() {
  const std::vector<Camera*> cameras = Camera::All();
  // Camera::Main() is used only if exactly one camera is marked; with none or several,
  // PerspectiveMainCamera() chooses.
  const bool isAlone = std::ranges::count_if(cameras, &Camera::isMain) == 1;
  mainCam = isAlone ? Camera::Main() : PerspectiveMainCamera();
}

void GodLightSource::GenGodCam() {
  static const PropertyId shining = Property("_GodTex");
  if (!mainCam) return;
  if (!imageEffect) return EngineLog::Write(EngineLogKind::Warning, "No material draws the shafts of " + Name());
  godCam = SceneObject::Create("God Camera", mainCam->Placement())->AddComponent<Camera>();
  godCam->order = mainCam->order - 1;  // draws before the main camera, which uses its picture
  godCam->orthographic = mainCam->orthographic;
  godCam->orthographicSize = mainCam->orthographicSize;
  godCam->fieldOfView = mainCam->fieldOfView;
  godCam->cullingMask = godLayers;
  godCam->background = {0, 0, 0, 1};
  rt = RenderTexture::Create(ShareOf(Screen::Width(), resolutionScale), ShareOf(Screen::Height(), resolutionScale));
  godCam->targetTexture = rt;
  // Remembers only layers that the main camera really drew, so that OnDisabled() does not show
  // others. With a mask of 7 and `godLayers` of 10, it takes 2 and leaves 5.
  takenLayers = mainCam->cullingMask & godLayers;
  mainCam->cullingMask &= ~godLayers;
  camEffect = mainCam->Owner()->AddComponent<GodExtrusionCameraEffect>();
  camEffect->godRT = rt;
  camEffect->material = imageEffect;
  if (imageEffect) imageEffect->values.Set(shining, Ref<Texture>(rt));
}

void GodLightSource::PublishOrigin() {
  storedPos = Placement()->Position();
  PublishGodOrigin(storedPos);
}

void GodLightSource::OnUpdate() {
  constexpr float kMoved = 1e-10f;  // the square of the smallest distance that counts as a movement
  const Vec3 way = Placement()->Position() - storedPos;
  // `storedPos` changes only when the origin is published, so slow movements add up until they
  // pass the limit.
  if (updating && Dot(way, way) >= kMoved) PublishOrigin();
  if (godCam && mainCam) godCam->fieldOfView = mainCam->fieldOfView;
}

void GodLightSource::OnDisabled() {
  // The exchange leaves 0 behind, so a second call gives no layers back.
  if (mainCam) mainCam->cullingMask |= std::exchange(takenLayers, 0);
  if (camEffect) DestroyImmediate(camEffect);
  // The whole object goes, since GenGodCam() created it. The effect above is removed alone,
  // because its object belongs to the main camera.
  if (godCam) DestroyImmediate(godCam->Owner());
  rt = nullptr;
}

void GodOrigin::ApplyOrigin() const { PublishGodOrigin(Placement()->Position()); }

void GodRaysImageEffect::OnStarted() {
  if (!effectShader) return EngineLog::Write(EngineLogKind::Warning, "No shader draws the shafts of " + Name());
  mat = Material::Create(effectShader);
  x = ShareOf(Screen::Width(), resolutionScale);
  y = ShareOf(Screen::Height(), resolutionScale);
}

void GodRaysImageEffect::OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) {
  static const PropertyId thresholdId = Property("_Threshold"), colorId = Property("_Color"),
                          intensityId = Property("_Intensity");
  constexpr int kBlurs = 4, kOntoPicture = 5;
  const Ref<RenderTexture> a = RenderTexture::Temporary(x, y), b = RenderTexture::Temporary(x, y);
  Graphics::Copy(&source, destination);
  mat->values.Set(thresholdId, threshold);
  mat->values.Set(colorId, tint);
  Graphics::Copy(&source, a, mat, 0);
  // The blurs alternate between the two pictures: a to b, b to a, a to b, b to a. Their number
  // must stay even, because the last copy reads `a`. With an intensity of 0.01 the passes get
  // 0.01, 0.02, 0.03 and 0.04.
  for (int blur = 1; blur <= kBlurs; ++blur) {
    mat->values.Set(intensityId, intensity * static_cast<float>(blur));
    const bool fromA = blur % 2 == 1;
    Graphics::Copy(fromA ? a : b, fromA ? b : a, mat, blur);
  }
  Graphics::Copy(a, destination, mat, kOntoPicture);
  RenderTexture::ReleaseTemporary(a);
  RenderTexture::ReleaseTemporary(b);
}

}  // namespace lumaro
