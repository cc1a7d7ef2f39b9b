#pragma once

// What it costs to take in an answer with all contacts of a player, beside the time that Qt's JSON reader takes for it.
void measureContacts();
