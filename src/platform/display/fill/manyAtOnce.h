#pragma once

// Before a function whose loops the compiler can have done for many pixels at once: it is made for processors that do
// eight at a time as well as for all others.
#if defined(__x86_64__) && defined(__GLIBC__) && defined(__GNUC__) && !defined(__clang__) &&                           \
    !defined(__SANITIZE_ADDRESS__)
#define MANY_AT_ONCE __attribute__((target_clones("avx2", "default")))
#else
#define MANY_AT_ONCE
#endif
