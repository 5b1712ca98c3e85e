#include "engine/app/Keyboard.h"

namespace engine {

namespace {
struct Frame {
  std::vector<Key> wentDown, wentUp;
  std::string written;
};
struct Keys {
  Frame now, next;
  std::vector<Key> down;
};
Static<Keys> keys;

bool Has(const std::vector<Key>& among, Key key) { return std::ranges::count(among, key) > 0; }
}  // namespace

bool Keyboard::WentDown(Key key) { return Has(keys->now.wentDown, key); }
bool Keyboard::WentUp(Key key) { return Has(keys->now.wentUp, key); }
bool Keyboard::IsDown(Key key) { return Has(keys->down, key); }
const std::string& Keyboard::Written() { return keys->now.written; }
void Keyboard::ForgetWritten() { keys->now.written.clear(); }

void Keyboard::Tell(Key key, bool down) { (down ? keys->next.wentDown : keys->next.wentUp).push_back(key); }
void Keyboard::TellWritten(std::string_view text) { keys->next.written += text; }

void Keyboard::BeginFrame() {
  std::swap(keys->now, keys->next);  // both keep their memory
  keys->next.wentDown.clear();
  keys->next.wentUp.clear();
  keys->next.written.clear();
  for (Key key : keys->now.wentDown)
    if (!Has(keys->down, key)) keys->down.push_back(key);
  for (Key key : keys->now.wentUp) std::erase(keys->down, key);
}

}  // namespace engine
