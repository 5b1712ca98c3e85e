// Types into a text field, as with an input method, too, and pastes texts into it. Each input is a list of steps.
#include <fuzzer/FuzzedDataProvider.h>

#include "core/testing/Fuzz.h"
#include "core/text/CharUtils.h"
#include "core/text/Utf16.h"
#include "engine/EngineComponents.h"
#include "engine/app/PlatformServices.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/SceneManager.h"
#include "engine/input/Keystrokes.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"

using namespace engine;

static constexpr auto kField = R"({"name": "canvas", "components": [{"type": "Canvas"}], "children": [
  {"name": "field", "rect": {"sizeDelta": [300, 50]}, "components": [{"type": "Touchable"},
    {"type": "InputField", "fields": {"label": "@field/text", "caret": "@field/text/caret"}}], "children": [
      {"name": "text", "rect": {}, "components": [{"type": "Label"}], "children": [
        {"name": "caret", "rect": {}, "components": [{"type": "Image"}]}]}]}]})";

static InputField* field = nullptr;

void Prepare(FuzzSeeds& seeds) {
  PlatformServices::Current() = PlatformServices::Scripted();
  Screen::Tell({.width = 1080, .height = 2340, .insets = {}});
  RegisterEngineComponents();
  SceneObject::Create("events")->AddComponent<EventSystem>();
  std::vector<TemplateProblem> problems;
  field = Instantiate(*ObjectTemplate::Read(kField, "typing", problems))->GetComponentInChildren<InputField>();
  FrameLoop::Tick(0.02f);
  seeds.Add("Anna\\ and Ben\\ 🎵\\\1\2\3\4\5\6\7\x8\x9");
}

static void Press(Key key) {
  Keyboard::Tell(key, true);
  Keyboard::Tell(key, false);
}

static void TakeStep(FuzzedDataProvider& from) {
  constexpr Key kKeys[] = {Key::Left, Key::Right, Key::Home, Key::End, Key::Backspace, Key::Delete};
  const std::size_t step = from.ConsumeIntegralInRange(0, 9);
  if (step < std::size(kKeys)) return Press(kKeys[step]);
  if (step < 8) return Keyboard::TellWritten(from.ConsumeRandomLengthString(30));
  if (step == 8) return TellComposed(from.ConsumeRandomLengthString(30));
  PlatformServices::Current().clipboard->Set(from.ConsumeRandomLengthString(3000));
  Keyboard::Tell(Key::Ctrl, true);
  Press(Key::V);
  Keyboard::Tell(Key::Ctrl, false);
}

void Try(FuzzInput input) {
  FuzzedDataProvider from(input.data(), input.size());
  field->characterLimit = from.ConsumeIntegralInRange(0, 20);
  field->Validate = {};
  if (from.ConsumeBool())
    field->Validate = {field, [](const std::string& text, int at, char16_t unit) {
                         return ValidateNameInput(ToUtf16(text), at, unit);
                       }};
  field->SetText(from.ConsumeRandomLengthString(40));
  field->Select();
  for (int steps = 0; steps < 12 && from.remaining_bytes() > 0; ++steps) {
    TakeStep(from);
    FrameLoop::Tick(0.02f);
  }
  EventSystem::Current()->Select(nullptr);
  FrameLoop::Tick(0.02f);
}
