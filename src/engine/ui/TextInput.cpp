#include "engine/ui/TextInput.h"

#include <SDL2/SDL.h>

#include "engine/render/Display.h"
#include "engine/render/Screen.h"

namespace engine {

static Static<int> users;

void TextInput::Begin() {
  if (++*users == 1) SDL_StartTextInput();
}

void TextInput::End() {
  if (--*users == 0) SDL_StopTextInput();
}

std::string TextInput::Finish() {
  constexpr int kLongestAnswer = 10;  // milliseconds; the input method is another program
  std::string added;
  if (!Display::Current() || !SDL_IsTextInputActive()) return added;
  SDL_StopTextInput();
  SDL_EventState(SDL_TEXTINPUT, SDL_ENABLE);  // for the answer; End switches it off
  for (int waited = 0; waited < kLongestAnswer && added.empty(); ++waited) {
    SDL_Delay(1);
    SDL_PumpEvents();
    for (SDL_Event event; SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT) > 0;)
      added += event.text.text;
  }
  return added;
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
