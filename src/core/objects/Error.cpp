#include "core/objects/Error.h"

namespace core {

std::string MessageOf(std::exception_ptr error) {
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& known) {
    return known.what();
  } catch (...) {
    return "unknown error";
  }
}

std::string StackTraceOf(std::exception_ptr error) {
  try {
    std::rethrow_exception(error);
  } catch (const Error& known) {
    return known.StackTrace().ToString();
  } catch (...) {
    return {};
  }
}

std::map<std::string, std::string> DataOf(std::exception_ptr error) {
  try {
    std::rethrow_exception(error);
  } catch (const Error& known) {
    return known.Data;
  } catch (...) {
    return {};
  }
}

}  // namespace core
