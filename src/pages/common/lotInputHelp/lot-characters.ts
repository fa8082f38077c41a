/** Characters that no lot number has, at the end of the text: typing one leaves the text as it was. */
const others = /[^\w!@#$%&*()\-=+:;,./]+$/;

export const lotCharacters = (text: string): string => text.replace(others, '');
