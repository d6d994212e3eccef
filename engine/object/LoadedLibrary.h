#pragma once

#include <dlfcn.h>

#include <stdexcept>

namespace Engine {

// A library that few runs need, so it is not linked but loaded:
//
//     struct CurlLibrary : LoadedLibrary {
//         CurlLibrary() : LoadedLibrary("libcurl.so.4") {}
//         decltype(&curl_easy_init) init = Find("curl_easy_init");
//     };
//
// Making one throws if the library or one of its functions is not there.
class LoadedLibrary {
protected:
    explicit LoadedLibrary(const char* file) : _library(dlopen(file, RTLD_LAZY)) {}

    struct Found {
        void* function;
        template <class Function>
        operator Function*() const {
            return reinterpret_cast<Function*>(function);
        }
    };
    Found Find(const char* name) const {
        if (void* const function = _library ? dlsym(_library, name) : nullptr) return {function};
        throw std::runtime_error(dlerror());
    }

private:
    void* const _library;
};

}  // namespace Engine
