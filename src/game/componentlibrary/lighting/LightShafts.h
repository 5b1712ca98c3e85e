#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"

namespace lumaro {

// These classes draw shafts of light that start at one point of a scene. A second camera draws only the shining objects
// into a smaller picture. An effect of the main camera then extends that picture into shafts.
class GodExtrusionCameraEffect final : public Component, public ICameraEffect {
 public:
  Ref<RenderTexture> godRT;
  Ref<Material> material;
  bool ChangesImage() const override { return godRT && material; }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override;
  using Authored = Fields<Component, &GodExtrusionCameraEffect::godRT, &GodExtrusionCameraEffect::material>;
};

class GodLightSource final : public Component {
 public:
  bool updating = false;  // set this when the light source can move
  // One bit for each layer with shining objects; the main camera no longer draws these layers.
  int godLayers = 2;
  float resolutionScale = 0.3f;  // share of the screen's size
  Ref<Material> imageEffect;

  void OnEnabled() override;
  void OnStarted() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  void Begin();
  void InitCamera();
  void GenGodCam();
  void PublishOrigin();

  Ref<SceneObject> characterRoots, proxyFemale, proxyMale;
  Vec3 storedPos;
  Ref<Camera> mainCam, godCam;
  Ref<RenderTexture> rt;
  Ref<GodExtrusionCameraEffect> camEffect;
  int takenLayers = 0;  // the layers that were removed from the main camera
  bool hasStarted = false;

 public:
  using Self = GodLightSource;
  using Authored = Fields<Component, &Self::updating, &Self::godLayers, &Self::resolutionScale, &Self::imageEffect,
                          &Self::characterRoots, &Self::proxyFemale, &Self::proxyMale>;
};

// Only sets the point at which the shafts start.
class GodOrigin final : public Component {
 public:
  void ApplyOrigin() const;
  void OnStarted() override { ApplyOrigin(); }

 private:
  bool autoApply = true, apply = false;

 public:
  using Authored = Fields<Component, &GodOrigin::autoApply, &GodOrigin::apply>;
};

// Draws shafts of light from all bright parts of a camera's picture.
class GodRaysImageEffect final : public Component, public ICameraEffect {
 public:
  Ref<Shader> effectShader;
  float resolutionScale = 0.5f, intensity = 0.01f, threshold = 0.5f;
  Color tint{1, 1, 1, 1};

  void OnStarted() override;
  void OnDestroyed() override { mat = nullptr; }
  bool ChangesImage() const override { return bool(mat); }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override;

 private:
  Ref<Material> mat;
  int x = 0, y = 0;  // size of the intermediate pictures in pixels

 public:
  using Self = GodRaysImageEffect;
  using Authored =
      Fields<Component, &Self::effectShader, &Self::resolutionScale, &Self::intensity, &Self::threshold, &Self::tint>;
};

}  // namespace lumaro
