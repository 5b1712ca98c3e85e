#pragma once
#include <deque>
#include <mutex>

namespace lumaro::payments {

// Passes a plug-in's answers from any thread to the task that waits for them. Copies share the answer, so it may arrive
// after the task has ended.
template <class T>
class Mailbox {
 public:
  void operator()(T letter) const {
    std::lock_guard guard(box->lock);
    box->letters.push_back(std::move(letter));
  }
  void Clear() const {
    std::lock_guard guard(box->lock);
    box->letters.clear();
  }
  std::optional<T> Take() const {
    std::lock_guard guard(box->lock);
    if (box->letters.empty()) return {};
    std::optional<T> oldest(std::in_place, std::move(box->letters.front()));
    box->letters.pop_front();
    return oldest;
  }

 private:
  struct Box {
    std::mutex lock;
    std::deque<T> letters;
  };
  std::shared_ptr<Box> box = std::make_shared<Box>();
};

// Without a timeout, because a player may spend minutes in the store's dialogs.
template <class T>
Task<T> NextIn(Mailbox<T> mailbox) {
  for (;;) {
    if (std::optional<T> letter = mailbox.Take()) co_return std::move(*letter);
    co_await NextFrame();
  }
}

}  // namespace lumaro::payments
