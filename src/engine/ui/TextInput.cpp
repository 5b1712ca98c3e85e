#include "engine/ui/TextInput.h"

#include <SDL2/SDL.h>

#include "engine/input/Keystrokes.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"

namespace engine {

static constexpr Uint64 kLongestAnswer = 30;  // milliseconds until an input method has ended a text; usually 5
static Static<int> users;
static Static<Uint64> answered;  // by this time the input method has ended the last text

void TextInput::Begin() {
  if (++*users > 1) return;
  // The player can go on at once, as after a tap on a locked button.
  if (const Uint64 now = SDL_GetTicks64(); now < *answered) SDL_Delay(static_cast<Uint32>(*answered - now));
  SDL_StartTextInput();
  // SDL 2 only reads an input method's answers while text input is on. So the one to the end of the last text comes
  // now, but that text is already complete.
  SDL_PumpEvents();
  SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

void TextInput::End() {
  if (--*users > 0) return;
  SDL_StopTextInput();
  if (!ComposedText().empty()) *answered = SDL_GetTicks64() + kLongestAnswer;
  TellComposed({});  // SDL no longer tells that the input method has ended it
}

void TextInput::ShowBeside(const Rect& field) {
  const Display* display = Display::Current();
  if (!display) return;
  const Vec2 window = display->WindowSize();
  const float height = static_cast<float>(Screen::Height()), top = height - field.y - field.height;
  const float scaleX = window.x / static_cast<float>(Screen::Width()), scaleY = window.y / height;
  const SDL_Rect place{TruncToInt(field.x * scaleX), TruncToInt(top * scaleY), TruncToInt(field.width * scaleX),
                       TruncToInt(field.height * scaleY)};
  SDL_SetTextInputRect(&place);
}

}  // namespace engine
