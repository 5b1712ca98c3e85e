#pragma once
#include <exception>
#include <string>
#include <typeinfo>

namespace core {

std::string TypeNameOf(const std::type_info& type);  // "core::Error"
std::string TypeNameOf(const std::exception_ptr& exception);
std::string FullTextOf(const std::exception_ptr& exception);  // "core::Error: No song", and then its stack trace

}  // namespace core
