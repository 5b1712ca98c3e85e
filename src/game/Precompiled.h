// Headers that most of the game needs, compiled once. A change here, or in a header named here, recompiles all of
// src/game. So add a header only if it seldom changes and many folders include it anyway.
#pragma once
#include "logic/Precompiled.h"

#include "core/Files.h"
#include "engine/app/Application.h"
#include "engine/app/Operation.h"
#include "engine/render/DrawList.h"
#include "engine/render/Gradient.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneManager.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/ScrollView.h"
#include "game/app/IDiUpdater.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/app/contexts/Feature.h"
#include "game/app/events/ActionRequest.h"
#include "game/app/events/AutoDetach.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/UIElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/lists/BaseListFiller.h"
#include "game/ui/lists/FlowBaseScroll.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/platform/Commands.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/song/GameSetup.h"
#include "logic/song/SongEvents.h"
#include "logic/transactions/Transaction.h"
#include "model/assets.h"
#include "model/config/features.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"
#include "model/payment.platform.h"

namespace lumaro {
class CurrencyTotalizerElement;
class Face;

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
  AutoSignalDetach::Get(object);
  engine::RegisterComponents<UIDialog, UIButton, FlowMultiToggle, Label, RectTransform>();
}
}  // namespace lumaro
