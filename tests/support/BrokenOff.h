#pragma once

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

#include "engine/tasks/WorkerPool.h"

namespace Engine {

// Runs `work` in a separate process, which is killed when it has written this many bytes to a file. Returns
// whether it was killed.
inline bool IsBrokenOffAfter(int bytes, const std::function<void()>& work) {
    const pid_t process = WorkerPool::Fork();
    if (process == 0) {
        const rlimit none{0, 0}, most{rlim_t(bytes), rlim_t(bytes)};
        setrlimit(RLIMIT_CORE, &none);
        setrlimit(RLIMIT_FSIZE, &most);
        work();
        _exit(0);
    }
    int status = 0;
    waitpid(process, &status, 0);
    return WIFSIGNALED(status);
}

}  // namespace Engine
