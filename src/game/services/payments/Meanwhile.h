#pragma once

namespace lumaro::payments {

// Keeps a flag of a task's own object true until the task ends, however it ends.
class Meanwhile {
 public:
  explicit Meanwhile(bool& toRaise) : flag(toRaise) { flag = true; }
  Meanwhile(const Meanwhile&) = delete;
  ~Meanwhile() { flag = false; }

 private:
  bool& flag;
};

}  // namespace lumaro::payments
