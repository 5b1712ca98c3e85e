// Headers that most of the game needs, compiled once. A change here, or in a header named here, recompiles all of
// src/game. So a header of the game itself is named here only if most files include it anyway.
#pragma once
#include "logic/Precompiled.h"

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/Operation.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/DrawList.h"
#include "engine/render/Gradient.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/ScrollView.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/assets.h"

namespace lumaro {
class CurrencyTotalizerElement;
class Face;
class SwayText;
class UIButton;

// These are the most common fields of components. Their functions are compiled here, in place of in most folders.
struct CommonFields {
  bool flag;
  int count;
  float number;
  std::string text;
  Vec2 size;
  Vec3 position;
  Color color;
  Ref<SceneObject> object;
  Ref<Transform> place;
  Ref<RectTransform> rect;
  Ref<Canvas> canvas;
  Ref<CanvasGroup> group;
  Ref<Material> material;
  Ref<Label> label;
  Ref<SwayText> sway;
  Ref<FlowMotion> motion;
  Ref<FlowMultiToggle> toggle;
  Ref<UIButton> button;
  Ref<Face> face;
  std::vector<Ref<UIButton>> buttons;
  std::vector<Ref<CurrencyTotalizerElement>> currencies;
  using Authored = Fields<
      void, &CommonFields::flag, &CommonFields::count, &CommonFields::number, &CommonFields::text, &CommonFields::size,
      &CommonFields::position, &CommonFields::color, &CommonFields::object, &CommonFields::place, &CommonFields::rect,
      &CommonFields::canvas, &CommonFields::group, &CommonFields::material, &CommonFields::label, &CommonFields::sway,
      &CommonFields::motion, &CommonFields::toggle, &CommonFields::button, &CommonFields::face, &CommonFields::buttons,
      &CommonFields::currencies>;
};

// Never called. Most folders have classes that are derived from these, or use them.
inline void CompileOnce(SceneObject& object) {
  engine::FieldsOf<CommonFields>();
  engine::RegisterComponents<UIDialog, FlowMultiToggle, Label, RectTransform>();
}
}  // namespace lumaro
