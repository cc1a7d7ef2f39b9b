#pragma once
#include <memory>

class Movie;
class Node;

// The keys on the page of a film: ways to share it, and to watch or buy it. Those that the device has no use for go,
// and the others close up.
void setUpMovieKeys(Node &page, const std::shared_ptr<const Movie> &movie);
