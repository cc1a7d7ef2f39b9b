#pragma once

// Every quiz has as many.
inline constexpr int QUESTIONS_OF_QUIZ = 5, ANSWERS_OF_QUESTION = 4;
