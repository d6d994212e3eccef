#pragma once

#include <functional>
#include <memory>

#include "engine/object/Value.h"

// Lets `NamedDialog` pass callbacks and records to the operations that open dialogs. Content cannot write
// such values, so reading one from content throws.
namespace Engine {

template <class T>
struct CodeValue {
    static void Read(T&, const boost::json::value&, Reading&) {
        throw std::runtime_error("this operation takes values that content cannot write");
    }
    static void Copy(T& to, const T& from, const Copying&) { to = from; }
};

template <class Result, class... Args>
struct Value<std::function<Result(Args...)>> : CodeValue<std::function<Result(Args...)>> {};

template <class Record>
    requires(!AssetClass<Record>)
struct Value<std::shared_ptr<Record>> : CodeValue<std::shared_ptr<Record>> {};

}  // namespace Engine
