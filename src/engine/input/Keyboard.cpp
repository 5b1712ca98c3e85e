#include "engine/input/Keyboard.h"

#include "engine/input/Keystrokes.h"

namespace engine {

namespace {
struct Frame {
  std::vector<Key> wentDown, wentUp;
  std::string written;
  std::vector<Keystroke> keystrokes;
};
struct Keys {
  Frame now, next;
  std::vector<Key> down;
  std::string composed;
};
Static<Keys> keys;

bool Has(const std::vector<Key>& among, Key key) { return std::ranges::count(among, key) > 0; }
}  // namespace

bool Keyboard::WentDown(Key key) { return Has(keys->now.wentDown, key); }
bool Keyboard::WentUp(Key key) { return Has(keys->now.wentUp, key); }
bool Keyboard::IsDown(Key key) { return Has(keys->down, key); }
const std::string& Keyboard::Written() { return keys->now.written; }
bool IsAnyKeyPressed() { return !keys->now.wentDown.empty() || !keys->now.written.empty(); }
void UseUp(Key key) { std::erase(keys->now.wentDown, key); }
std::vector<Keystroke> TakeKeystrokes() { return std::exchange(keys->now.keystrokes, {}); }
const std::string& ComposedText() { return keys->composed; }
void TellComposed(std::string_view text) { keys->composed = text; }

void Keyboard::ForgetWritten() {
  keys->now.written.clear();
  std::erase_if(keys->now.keystrokes, [](const Keystroke& keystroke) { return !keystroke.key; });
}

void Keyboard::Tell(Key key, bool down) {
  (down ? keys->next.wentDown : keys->next.wentUp).push_back(key);
  if (down) keys->next.keystrokes.push_back({key, {}});
}

void Keyboard::TellWritten(std::string_view text) {
  keys->next.written += text;
  keys->next.keystrokes.push_back({std::nullopt, std::string(text)});
}

void Keyboard::BeginFrame() {
  std::swap(keys->now, keys->next);  // swapped, so that both keep their memory
  keys->next.wentDown.clear();
  keys->next.wentUp.clear();
  keys->next.written.clear();
  keys->next.keystrokes.clear();
  for (Key key : keys->now.wentDown)
    if (!Has(keys->down, key)) keys->down.push_back(key);
  for (Key key : keys->now.wentUp) std::erase(keys->down, key);
}

}  // namespace engine
