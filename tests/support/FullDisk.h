#pragma once

#include <sys/resource.h>

#include <csignal>

/// While it exists, this process cannot write files larger than `space` bytes, as on a disk that is full or nearly so.
class FullDisk {
public:
    explicit FullDisk(rlim_t space = 0) : onLimit(std::signal(SIGXFSZ, SIG_IGN))
    {
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit full{space, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk()
    {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, onLimit);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    void (*onLimit)(int);
    rlimit before{};
};
